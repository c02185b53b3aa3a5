namespace Kestrune.Gallery;

/// <summary>The picker's button on the lobby's shelf, in the state that its node is named after.</summary>
public sealed class ShelfSample : FooterButton
{
    public override int minLevel => Node.Name == "locked" ? 12 : 0;

    protected override string labelKey => "ALBUMS";

    protected override FeatureControllerBase controller => Bg.C.picker;

    protected override bool isRunning => Node.Name != "soon" && base.isRunning;

    protected override string notice => Node.Name == "over" ? "ENDED" : "";

    protected override string picturePath => Node.Name == "waiting" ? base.picturePath : "";

    protected override int indicatorCount => Node.Name == "waiting" ? 120 : 0;

    protected override bool isNew => Node.Name == "fresh";

    protected override int clicksInterval => 3000;
}
