import { Button, type ButtonProps } from "@/ui/feedback/button"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { useFormState } from "@/ui/form/form"

export type SubmitButtonProps = Omit<ButtonProps, "role" | "type"> & {
    /** A form that creates something is sent once: its button stays disabled after a success. */
    role?: "save" | "create" | "update" | (string & {})
    disableOnSuccess?: boolean
    disableIfInvalid?: boolean
    /** Allows the overlays below, which cover the nearest positioned container. */
    loadingOverlay?: boolean
    showLoadingOverlayOnSuccess?: boolean
    showLoadingOverlayOnCreate?: boolean
}

/** Sends the form around it. */
export function SubmitButton({
    role = "save",
    disableOnSuccess = role === "create",
    disableIfInvalid = false,
    loading = false,
    disabled = false,
    loadingOverlay = false,
    showLoadingOverlayOnSuccess = false,
    showLoadingOverlayOnCreate = true,
    ...rest
}: SubmitButtonProps) {
    const formState = useFormState()
    const { isSubmitting, isSubmitSuccessful } = formState
    // Asked for only where it matters: from then on the form validates itself on each change.
    const isInvalid = disableIfInvalid && !formState.isValid
    const coversSuccess = showLoadingOverlayOnSuccess || (role === "create" && showLoadingOverlayOnCreate)

    return (
        <>
            {loadingOverlay && isSubmitSuccessful && coversSuccess && <LoadingOverlay />}
            <Button
                {...rest}
                type="submit"
                loading={isSubmitting || loading}
                disabled={disabled || isInvalid || (disableOnSuccess && isSubmitSuccessful)}
            />
        </>
    )
}
