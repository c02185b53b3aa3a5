/*
 * Builds the notice from its template, sets the shade behind it once it is added, and plays a
 * sound whose name ends in the iso code of the current language.
 */
namespace Kestrune.Client.Game;

/// <summary>Shown for a moment, whichever player has accepted the other's double.</summary>
public class DoubleAcceptedPopup : GameNotice
{
    private const float LightDusk = 0.2f;

    protected override string textKey => "double accepted";

    public static DoubleAcceptedPopup Create(Node? parent = null) =>
        Bg.assets.templates.doubleAccepted.Instantiate<DoubleAcceptedPopup>(parent);

    protected override void OnAdded()
    {
        base.OnAdded();
        Bg.C.popups.SetModalAlpha(LightDusk);
    }

    protected override void PlaySound() => Bg.C.sound.PlaySfx("DOUBLE_ACCEPT_" + Bg.M.text.lang?.iso);
}
