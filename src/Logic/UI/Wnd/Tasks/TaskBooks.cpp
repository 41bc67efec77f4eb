/*
 * Sorts a flat list of tasks into books for display. Each book takes its id, type and name from
 * the first of its tasks, and its state from the most urgent one. The tasks are ordered within
 * each book before the books themselves.
 */
#include "Logic/UI/Wnd/Tasks/TaskBooks.h"

#include "Logic/Task/VisibleTask.h"

#include <algorithm>
#include <tuple>

namespace qelvo {

namespace {

template<class List, class Key> void sort_by(List& list, Key key) {
    std::stable_sort(
        list.begin(), list.end(), [&key](const auto& a, const auto& b) { return key(a) < key(b); });
}

} // namespace

// Among equals the first wins, which is the lowest page once the tasks are sorted. An empty book
// gives 0, so check for tasks before using the index.
size_t TaskBookData::mostUrgent() const {
    const auto first = std::max_element(tasks.begin(), tasks.end(),
        [](const auto& a, const auto& b) { return urgency(a->getState()) < urgency(b->getState()); });
    return static_cast<size_t>(first - tasks.begin());
}

std::vector<TaskBookData> group_into_books(const TaskList& tasks) {
    std::vector<TaskBookData> books;
    for (const auto& task : tasks) {
        auto book = std::find_if(books.begin(), books.end(),
            [&task](const TaskBookData& each) { return each.id == task->getBookId(); });
        if (book == books.end())
            book = books.insert(
                book, {task->getBookId(), task->getTypeId(), task->getBook().name, {}, task->getState()});

        book->tasks.push_back(task);
        if (urgency(task->getState()) >= urgency(book->state))
            book->state = task->getState();
    }

    // The sort is stable: tasks of the same page keep the order of the incoming list.
    for (TaskBookData& book : books)
        sort_by(book.tasks, [](const auto& task) { return task->getInfo().page_id; });
    sort_by(books, [](const TaskBookData& book) {
        // False sorts before true, so a book of type 2 with something to do comes before an
        // unacceptable one of type 1.
        return std::tuple(book.state == TaskState::unacceptable, book.type, book.id);
    });
    return books;
}

} // namespace qelvo
