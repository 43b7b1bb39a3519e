/** An event whose listeners can prevent the action that it announces. */
export class CancelableEvent {
    defaultPrevented = false

    preventDefault() {
        this.defaultPrevented = true
    }
}
