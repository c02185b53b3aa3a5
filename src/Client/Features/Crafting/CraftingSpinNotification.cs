using System.Collections;

namespace Kestrune.Client.Features.Crafting;

/// <summary>The notice in a game that tells how many spins the game has brought for the village.</summary>
public sealed class CraftingSpinNotification : BgViewBehaviour
{
    private const string ANIM_KEY_OPEN = "open";
    private const string ANIM_KEY_CLOSE = "close";

    [FromView]
    private readonly Label _spinTxt = null!;

    private bool _isOpen;

    /// <summary>The seconds that the notice stays if the opponent doesn't double meanwhile.</summary>
    public float TTL { get; set; } = 5;

    public void SetSpinText(string spins) => _spinTxt.Text = $"+{spins}";

    public void PlayOpenAnim()
    {
        if (!_isOpen)
            FrameHooks.StartRoutine(Show());
        _isOpen = true;
    }

    private IEnumerator Show()
    {
        var anim = Node.Get<Animator>();
        anim?.Play(ANIM_KEY_OPEN);
        // The button for declining a double lies at the same place.
        yield return Wait.Until(() => Bg.C.popups.activePopup is DoubleRequestPopupBase, TTL);
        if (anim != null)
            yield return anim.PlaySingleState(ANIM_KEY_CLOSE);
        Node.Destroy();
    }
}
