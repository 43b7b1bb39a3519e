import { Button, type ButtonProps } from "@/ui/feedback/button"
import { LoadingOverlay } from "@/ui/feedback/loading-overlay"
import { useFormState } from "@/ui/form/form"

export type SubmitButtonProps = Omit<ButtonProps, "role" | "type"> & {
    /**
     * If "create", the button stays disabled after a success, because the form must not create the same thing twice.
     */
    role?: "save" | "create" | "update" | (string & {})
    disableOnSuccess?: boolean
    disableIfInvalid?: boolean
    /** Enables the overlay that the next two props show after a success. It covers the nearest positioned ancestor. */
    loadingOverlay?: boolean
    showLoadingOverlayOnSuccess?: boolean
    showLoadingOverlayOnCreate?: boolean
}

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
    // Read `isValid` only if needed, because reading it makes the form validate itself on each change.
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
