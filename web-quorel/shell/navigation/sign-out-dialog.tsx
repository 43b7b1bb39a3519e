/*
 * Asks for confirmation before logging out. The menus open the dialog by setting a shared atom to
 * true, and closing it sets the atom back to false. Logging out starts on confirmation.
 */
import { useAtom } from "jotai"
import { useLogout } from "@/core/navigation/authentication"
import { ConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { signOutDialogOpenAtom } from "./sign-out-dialog-open"

export function SignOutDialog() {
    const [isOpen, setOpen] = useAtom(signOutDialogOpenAtom)
    const { mutate: logout } = useLogout()
    return (
        <ConfirmationDialog
            isOpen={isOpen}
            close={() => setOpen(false)}
            title="Sign out"
            description="Are you sure you want to sign out?"
            onConfirm={() => logout()}
        />
    )
}
