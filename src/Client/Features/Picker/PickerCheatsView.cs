using System.Globalization;

namespace Kestrune.Client.Features.Picker;

/// <summary>A small window with the picker's most used cheats, which can stay open beside the lounge.</summary>
public sealed class PickerCheatsView : Component
{
    [FromView]
    private readonly TextInput _setBalanceInputField = null!,
        _setTierInputField = null!,
        _setMiniJackpotItemsAmountInputField = null!;

    [FromView]
    private readonly Button _setBalanceButton = null!,
        _setTierButton = null!,
        _setMiniJackpotItemsButton = null!,
        _purgeButton = null!,
        _closeWindowButton = null!;

    [FromView]
    private readonly Dropdown _setMiniJackpotItemsIDDropdown = null!;

    /// <summary>Opens the window with the picker's cheats. There is only one, which keeps what was typed.</summary>
    public static void Open()
    {
        var window = Bg.V.rootCanvas.Find<PickerCheatsView>(includeInactive: true);
        if (window == null)
            Bg.assets.content.Template("picker/cheats")!.Create(Bg.V.rootCanvas);
        else
            window.Node.Active = true;
    }

    protected override void OnCreate()
    {
        Bind(_setBalanceInputField, _setBalanceButton, SetPickerBalance);
        Bind(_setTierInputField, _setTierButton, SetTier);
        Bind(_setMiniJackpotItemsAmountInputField, _setMiniJackpotItemsButton, SetMiniJackpotBalance);
        _purgeButton.OnClick.Add(PickerTester.PurgePickerPlan);
        _closeWindowButton.OnClick.Add(() => Node.Active = false);
    }

    /// <summary>Lists the kinds of gems anew, since the window may have been opened before there was a plan.</summary>
    protected override void OnEnable() =>
        _setMiniJackpotItemsIDDropdown.Options = [
            .. (Bg.C.picker.progress?.miniJackpots ?? []).Select(jackpot => $"{jackpot.type}"),
        ];

    /// <summary>Lets a button send the text of a field, once something is typed.</summary>
    private static void Bind(TextInput input, Button button, Action send)
    {
        button.Interactable = false;
        button.OnClick.Add(send);
        input.OnChange.Add(text => button.Interactable = !string.IsNullOrWhiteSpace(text));
    }

    private void SetPickerBalance()
    {
        if (Parse(_setBalanceInputField.Text, "amount", "SetPickerBalance") is { } balance)
            PickerTester.SetPickersBalance(balance);
    }

    private void SetTier()
    {
        if (Parse(_setTierInputField.Text, "tier", "SetPickerTier") is { } tier)
            PickerTester.SetTier(tier);
    }

    private void SetMiniJackpotBalance()
    {
        const string Cheat = "SetMiniJackpotBalance";
        if (
            Parse(_setMiniJackpotItemsAmountInputField.Text, "amount", Cheat) is { } amount
            && Parse(_setMiniJackpotItemsIDDropdown.Chosen, "id", Cheat) is { } id
        )
            PickerTester.SetMiniJackpot(id, amount);
    }

    private static int? Parse(string text, string what, string cheat)
    {
        if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
            return number;
        QuillmarLogger.Error($"No valid int {what} was given to cheat {cheat}! Value given was: '{text}'");
        return null;
    }
}
