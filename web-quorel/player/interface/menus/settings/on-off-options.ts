export const ON_OFF_OPTIONS = [
    { value: 1, label: "On" },
    { value: 0, label: "Off" },
]
