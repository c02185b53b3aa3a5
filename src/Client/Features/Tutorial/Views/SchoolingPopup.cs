namespace Kestrune.Client.Features.Tutorial;

/// <summary>The popup with the tutorial's lounge, and its music.</summary>
public sealed class SchoolingPopup : BgPopupBase, IFeaturePopup
{
    public SchoolingLounge lounge => field ??= Node.Get<SchoolingLounge>()!;

    private static SchoolingController Schooling => Bg.C.schooling;

    public override void OnBackButtonClick() => Schooling.OnBackClick();

    protected override void OnAdded()
    {
        base.OnAdded();
        Schooling.Free();
        Schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_AMBIENT, loop: true);
        if (!isFirstTimeAdded)
            return;
        Schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_SEQUENCE_ONE_CURTAIN_OPEN);
        lounge.Init();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        // After the tutorial's end, the lobby's music is already playing, and has to go on.
        if (Schooling.isTutorialActive)
            Bg.C.sound.StopBackgroundSound();
    }
}

internal static class SchoolingButtons
{
    private const float RESTORE_BUTTON_INTERACTABLE_DELAY = 1.5f;

    /// <summary>Ignores further clicks on a button for a moment.</summary>
    public static void LockForAWhile(this Button button) => button.LockFor(RESTORE_BUTTON_INTERACTABLE_DELAY);
}
