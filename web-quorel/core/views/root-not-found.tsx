import { BUTTON_STYLES } from "@/ui/feedback/button"
import { LuffyError } from "@/ui/feedback/luffy-error"
import { AppLink } from "@/ui/navigation/app-link"

export function RootNotFound() {
    return (
        <main className="flex min-h-[calc(100dvh-8rem)] flex-col justify-center p-gutter">
            <LuffyError isPage title="Page Not Found">
                <p className="mb-4 text-muted-highlight">The page you are looking for does not exist.</p>
                <AppLink href="/" className={BUTTON_STYLES.root({ intent: "gray-subtle" })}>
                    Go Home
                </AppLink>
            </LuffyError>
        </main>
    )
}
