// A star that swells and shrinks.
precision mediump float;
uniform vec2 center;
uniform vec2 resolution;
uniform float time;

void main() {
    float reach = length(2.0 * (gl_FragCoord.xy - center) / resolution);
    float light = 1.0 - smoothstep(0.0, 0.75 + 0.25 * sin(4.0 * time + center.x * 0.02), reach);
    gl_FragColor = vec4(1.0, 0.85, 0.4, 1.0) * light;
}
