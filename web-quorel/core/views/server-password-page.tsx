import { useSetAtom } from "jotai"
import { useState } from "react"
import { z } from "zod"
import { Alert } from "@/ui/feedback/alert"
import { Field } from "@/ui/form/field"
import { Form } from "@/ui/form/form"
import { Modal } from "@/ui/overlays/modal"
import { forgetPasswordRefusal, readPasswordRefusal } from "../api/password-page"
import { serverAuthTokenAtom } from "../state/server-auth-token"

const PASSWORD_SCHEMA = z.object({ password: z.string().min(1, "Password is required") })

/**
 * Stores the entered password's hash without checking it. If the password is wrong, the server rejects the next
 * protected request, and this page opens again.
 */
export function ServerPasswordPage() {
    const setToken = useSetAtom(serverAuthTokenAtom)
    const [refusal] = useState(readPasswordRefusal)

    async function enter({ password }: { password: string }): Promise<void> {
        forgetPasswordRefusal()
        setToken(await getSha256(password))
        window.location.replace("/")
    }

    return (
        <Modal
            open
            hideCloseButton
            title="Password required"
            description="This Tovarin server requires authentication."
            overlayClass="bg-background"
        >
            {refusal && <Alert role="alert" intent="alert" description={refusal} />}
            <Form schema={PASSWORD_SCHEMA} defaultValues={{ password: "" }} onSubmit={enter}>
                <Field.Text type="password" name="password" label="Enter the password" autoFocus />
                <Field.Submit className="w-full">Continue</Field.Submit>
            </Form>
        </Modal>
    )
}

/** Returns the hash in hexadecimal form, which is stored and sent instead of the password. */
async function getSha256(text: string): Promise<string> {
    const digest = await crypto.subtle.digest("SHA-256", new TextEncoder().encode(text))
    return Array.from(new Uint8Array(digest), (byte) => byte.toString(16).padStart(2, "0")).join("")
}
