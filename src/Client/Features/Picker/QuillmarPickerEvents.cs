/*
 * Reports a tracked event to the base feature under both the name and the number of its enum
 * member, so renaming or renumbering a member changes what is sent.
 */
namespace Kestrune.Client.Features.Picker;

/// <summary>The picker's events that are tracked.</summary>
public enum QuillmarPickerEvents
{
    PickerBreakVase = 1252,
    PickerShowInsufficient = 1253,
    PickerPressedInsufficient = 1254,
    PickerAreYouSure = 1255,
    PickerKeepSmashing = 1256,
    PickerQuitAnyway = 1257,
    PickerOpenPurchasePicker = 1258,
}

/// <summary>Reports the picker's events.</summary>
public static class PickerEventsExtension
{
    /// <summary>
    /// The names in values must differ, as ToDictionary throws on a repeated key.
    /// </summary>
    public static void Report(
        this IBaseFeature baseFeature,
        QuillmarPickerEvents what,
        params (string Name, string Value)[] values
    ) =>
        baseFeature.ReportEvent(
            $"{what}",
            values.ToDictionary(value => value.Name, object? (value) => value.Value),
            (int)what
        );
}
