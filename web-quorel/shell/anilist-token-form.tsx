import { useSetAtom } from "jotai"
import { z } from "zod"
import { useRouter } from "@/core/navigation/router"
import { enteredAnilistTokenAtom } from "@/core/state/anilist-login-modal"
import { BUTTON_STYLES } from "@/ui/feedback/button"
import { Field } from "@/ui/form/field"
import { Form } from "@/ui/form/form"
import { AnilistIcon } from "@/ui/media/anilist-icon"
import { ANILIST_AUTHORIZE_URL } from "./anilist-authorize-url"

const ANILIST_TOKEN_SCHEMA = z.object({ token: z.string().min(1, "Token is required") })

/** Form for the AniList token, which is then passed to the login callback page. */
export function AnilistTokenForm({ onEntered }: { onEntered?: () => void }) {
    const { push } = useRouter()
    const setEnteredToken = useSetAtom(enteredAnilistTokenAtom)

    function enter(entered: { token: string }): void {
        const token = entered.token.trim()
        setEnteredToken(token)
        push(`/auth/callback#access_token=${token}`)
        onEntered?.()
    }

    return (
        <>
            {ANILIST_AUTHORIZE_URL && (
                <a
                    href={ANILIST_AUTHORIZE_URL}
                    target="_blank"
                    rel="noopener noreferrer"
                    className={BUTTON_STYLES.root({ intent: "white", size: "md" })}
                >
                    <AnilistIcon className="mr-2 text-lg" />
                    Get AniList token
                </a>
            )}
            <Form schema={ANILIST_TOKEN_SCHEMA} defaultValues={{ token: "" }} onSubmit={enter} className="w-full">
                <Field.Textarea name="token" label="Enter the token" isSecret />
                <Field.Submit className="w-full">Continue</Field.Submit>
            </Form>
        </>
    )
}
