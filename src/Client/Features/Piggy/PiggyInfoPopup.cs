/*
 * Builds a popup from the piggyInfo template and fills its two text fields once it is added.
 * Create returns the popup itself, so that a caller such as PiggyPopup can hand it on at once;
 * CreateAsync returns a promise and shows a preloader in the meantime.
 */
namespace Kestrune.Client.Features.Piggy;

/// <summary>Explains how the piggy bank works.</summary>
public sealed class PiggyInfoPopup : BgPopupBase
{
    [FromView]
    private readonly TextField _infoMessageTxt1 = null!;

    [FromView]
    private readonly TextField _infoMessageTxt2 = null!;

    public PiggyInfoPopup()
    {
        transitionIn = SCALE_FROM_CENTER;
        transitionOut = SLIDE_OUT_TO_RIGHT;
    }

    public static PiggyInfoPopup Create(Node? parent = null) =>
        Bg.assets.templates.piggyInfo.Instantiate<PiggyInfoPopup>(parent);

    public static IPromise<PiggyInfoPopup> CreateAsync() =>
        BgViewFactory.CreateAsync<PiggyInfoPopup>(
            Bg.assets.templates.piggyInfo,
            initialiser: (Action<PiggyInfoPopup>?)null,
            showPreloader: true
        );

    protected override void OnAdded()
    {
        base.OnAdded();
        _infoMessageTxt1.SetTextMapping("piggy info message txt 1");
        _infoMessageTxt2.SetTextMapping("piggy info message txt 2");
    }
}
