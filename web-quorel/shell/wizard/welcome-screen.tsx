/*
 * Centers a card with the logo, a greeting and the token form on a page at least as tall as the
 * window. It keeps no state: the form takes the token and navigates on with it.
 */
import { AppLayoutStack } from "@/ui/layout/app-layout"
import { Card } from "@/ui/layout/card"
import { TovImage } from "@/ui/media/tov-image"
import { AnilistTokenForm } from "../anilist-token-form"

/** Asks for an AniList token if the server reports no user. */
export function WelcomeScreen() {
    return (
        <div className="mx-auto flex min-h-dvh w-full max-w-3xl flex-col justify-center p-gutter">
            <Card className="px-6 py-12 md:px-12">
                <AppLayoutStack className="mx-auto max-w-md items-center" spacing="lg">
                    <TovImage src="/tovarin-logo.png" alt="logo" width={96} height={96} priority />
                    <h3>Welcome!</h3>
                    <AnilistTokenForm />
                </AppLayoutStack>
            </Card>
        </div>
    )
}
