/**
 * Fills the height of the window with a centered message.
 */
export function LoadingDocument({ children }: { children: string }) {
    return <p className="flex min-h-dvh items-center justify-center text-muted">{children}</p>
}
