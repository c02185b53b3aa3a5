namespace Kestrune.Client.Features.Picker;

/// <summary>The player's pickers, and how many of them the next box takes.</summary>
public sealed class PickerPicksAmountView : LoungeModule<PickerControllerBase>
{
    [FromView]
    private readonly Label _picksText = null!;

    [FromView]
    private readonly Button _factorBtn = null!;

    [FromView]
    private readonly Label _factorText = null!;

    [FromView]
    private readonly Label _maxFactorText = null!;

    protected override void OnModel()
    {
        Listen(controller.onPlanChanged, UpdateView);
        Listen(Bg.M.purse.onChange, UpdateView);
        Listen(controller.onFactorChanged, UpdateFactor);
        _factorBtn.OnClick.Add(IncreaseFactor);
        UpdateView();
    }

    private void UpdateView()
    {
        _picksText.Text = $"{controller.currentPicksAmount}";
        _factorBtn.Node.Active = controller.maxFactor > 1;
        UpdateFactor(controller.currentFactor);
    }

    private void UpdateFactor(int factor)
    {
        _factorText.Text = $"x{factor}";
        services.LocaliseText(_maxFactorText, "picker max factor", controller.maxFactor);
    }

    /// <summary>After the highest one it begins anew.</summary>
    private void IncreaseFactor()
    {
        var next = controller.currentFactor + 1;
        controller.currentFactor = next > controller.maxFactor || next > controller.currentPicksAmount ? 1 : next;
    }
}
