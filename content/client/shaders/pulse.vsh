attribute vec4 aVertex;
uniform mat4 u_MVPMatrix;

void main() {
    gl_Position = u_MVPMatrix * aVertex;
}
