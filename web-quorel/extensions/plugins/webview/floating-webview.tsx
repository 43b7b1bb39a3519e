/*
 * Places a plugin's document in a fixed window and lets the user drag it by a strip along its top
 * edge. The position is derived anew on each render from the dragged or default position, the
 * measured iframe size and the viewport, while the parent stores what `onDrag` reports.
 */
import { cn } from "@/ui/foundation/class-names"
import { useElementSize } from "@/ui/foundation/use-element-size"
import { useViewport } from "@/ui/foundation/use-viewport"
import { useDrag } from "../use-drag"
import { getDefaultPosition, keepOnPage, type Point } from "./floating-position"
import { getStackingOrder, WebviewDocument, type WebviewDocumentProps } from "./webview-document"

const FRAMED = "rounded-2xl border bg-background shadow-sm"

export interface FloatingWebviewProps extends WebviewDocumentProps {
    /** The position to which the user has dragged the window. */
    dragged: Point | undefined
    /**
     * Receives a position that already fits into the page.
     */
    onDrag: (position: Point) => void
}

/** A plugin's window over the client. */
export function FloatingWebview({ webview, frame, documentSize, dragged, onDrag }: FloatingWebviewProps) {
    const { draggable, frameless } = webview.options.window
    const size = useElementSize(frame)
    const page = { ...useViewport(), titleBarHeight: getTitleBarHeight() }
    // The stored position is fitted again here, because the page or the document may have changed
    // its size since the drag. A plugin that turns off `draggable` gets its default position back.
    const { x, y } =
        draggable && dragged ? keepOnPage(dragged, size, page) : getDefaultPosition(webview.options.window, size, page)
    // Dragging starts from the position shown, not from the stored one, so the window doesn't jump
    // when the two differ.
    const { isDragging, handle } = useDrag({ x, y }, (to) => onDrag(keepOnPage(to, size, page)))

    return (
        <div
            data-webview-container={webview.webviewId}
            className="fixed"
            style={{ left: x, top: y, zIndex: getStackingOrder(webview) }}
        >
            <WebviewDocument
                webview={webview}
                frame={frame}
                documentSize={documentSize}
                // The plugin's sizes apply to the document without the border.
                className={cn("fixed box-content", !frameless && FRAMED, isDragging && "pointer-events-none")}
                style={{ left: x, top: y }}
            />
            {draggable && (
                <div
                    data-plugin-webview-el="drag-handle"
                    className="absolute top-0 left-0 h-8 cursor-move touch-none select-none"
                    style={{ width: size.width, zIndex: getStackingOrder(webview) }}
                    {...handle}
                />
            )}
        </div>
    )
}

function getTitleBarHeight(): number {
    // An unset property yields an empty string, which parses to NaN and so becomes 0, while "40px"
    // becomes 40. Only the inline style of the root element is read, not style sheets.
    return Number.parseFloat(document.documentElement.style.getPropertyValue("--title-bar-height")) || 0
}
