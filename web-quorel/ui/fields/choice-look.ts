/** Classes that checkboxes and radio buttons have in common. */
export const CHOICE_LOOK = {
    row: "flex w-fit cursor-pointer items-start has-disabled:cursor-not-allowed",
    mark: "flex shrink-0 cursor-[inherit] items-center justify-center border border-border-strong bg-subtle text-white transition-colors focus-ring hover:bg-white/10 data-[error=true]:border-red-400! data-[state=checked]:bg-brand-500 data-[disabled=true]:opacity-50",
    markSize: { sm: "size-4", md: "size-5", lg: "size-6" },
    text: "wrap-anywhere min-w-0 cursor-[inherit] font-normal data-[disabled=true]:opacity-50",
}
