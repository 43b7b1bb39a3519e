/** What a listener gets that may forbid what is about to happen. */
export class CancelableEvent {
    defaultPrevented = false

    preventDefault() {
        this.defaultPrevented = true
    }
}
