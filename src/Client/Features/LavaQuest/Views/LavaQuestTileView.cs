using System.Collections;

namespace Kestrune.Client.Features.LavaQuest;

/// <summary>A stone on which the competitors of the lava quest stand.</summary>
public sealed class LavaQuestTileView : Component
{
    private const string ANIMATION_NAME_BLOW_UP = "blow up";
    private const string ANIMATION_NAME_GONE = "gone";

    [FromView("NC_COMPETITORS_CONTAINER")]
    private readonly Node _competitorContainer = null!;

    /// <summary>The node whose children sink with the stone. Its middle is where competitors land.</summary>
    public Node competitorContainer => _competitorContainer;

    private Animator? Anim => Node.Get<Animator>();

    public IEnumerator BlowUpRoutine(IBaseFeature services)
    {
        services.PlaySound(LavaQuestLounge.SOUND_PLATFORM_EXPLODE);
        yield return Anim.PlaySingleState(ANIMATION_NAME_BLOW_UP);
    }

    /// <summary>Shows the stone as one that has sunk earlier.</summary>
    public void ShowGone() => Anim?.Play(ANIMATION_NAME_GONE);
}
