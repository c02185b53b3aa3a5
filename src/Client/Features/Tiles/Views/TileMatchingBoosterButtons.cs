using System.Globalization;

namespace Kestrune.Client.Features.Tiles;

/// <summary>
/// Base of the buttons that use a booster, and show how many the player has. When there are none, a click offers more.
/// </summary>
public abstract class TileMatchingBoosterButtonBaseView
    : LoungeModule<BaseTileMatchingController>,
        ITileMatchingBoosterButtonView
{
    private const float BUTTON_DISABLE_DURATION = 1;

    [FromView]
    private readonly Node _plusImage = null!,
        _quantityObject = null!;

    [FromView]
    private readonly Label _quantity = null!;

    protected abstract int boosterAmount { get; }

    public void OnDeliveryComplete(int newTotalAmount)
    {
        UpdateView(newTotalAmount);
        Node.Get<Animator>()!.Play("on_delivery");
    }

    protected abstract void OnButtonClick();

    protected override void OnModel()
    {
        var button = Node.Get<Button>()!;
        button.Cooldown = BUTTON_DISABLE_DURATION;
        button.OnClick.Add(OnButtonClick);
        Listen(controller.onPlanChanged, () => UpdateView(boosterAmount));
        Listen(controller.onBoostersBalanceChanged, () => UpdateView(boosterAmount));
        UpdateView(boosterAmount);
    }

    private void UpdateView(int count)
    {
        (_plusImage.Active, _quantityObject.Active) = (count < 1, count > 0);
        _quantity.Text = count.ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>The button with which the player takes up the hammer, or puts it away.</summary>
public sealed class TileMatchingBoosterButtonHammerView : TileMatchingBoosterButtonBaseView, IHammerBoosterButtonView
{
    private Action _putBack = () => { };

    protected override int boosterAmount => controller.boosterAmountHammer;

    public void PullUp()
    {
        _putBack();
        _putBack = Node.PullUIForFtue(1);
        Node.Get<Animator>()!.Play("selected");
    }

    public void PullDown()
    {
        _putBack();
        _putBack = () => { };
        Node.Get<Animator>()!.Play("idle");
    }

    protected override void OnButtonClick() => controller.OnBoosterButtonHammerClick();
}

/// <summary>The button that adds a twin to the bar.</summary>
public sealed class TileMatchingBoosterButtonTwinView : TileMatchingBoosterButtonBaseView, ITwinTileBoosterButtonView
{
    protected override int boosterAmount => controller.boosterAmountTwin;

    protected override void OnButtonClick() => controller.OnBoosterButtonTwinClick();
}

/// <summary>The button that opens the last place of the bar.</summary>
public sealed class TileMatchingBoosterButtonPlusOneView : TileMatchingBoosterButtonBaseView, IPLusOneBoosterButtonView
{
    protected override int boosterAmount => controller.boosterAmountPlusOne;

    protected override void OnButtonClick() => controller.OnBoosterButtonPlusOneClick();
}
