/*
 * Plays a one-shot notice. The count goes into the label first, then a coroutine plays the opening
 * state to its end, starts the moving state and carries the container to the target. The node
 * destroys itself after that, so an instance serves for one call.
 */
using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Stickers;

/// <summary>Shows in the lobby how many picks the last games have brought, and flies to the special stickers' button.</summary>
public sealed class SpecialStickersNotificationItem : BgViewBehaviour
{
    private const string ANIM_KEY_OPEN = "open";
    private const string ANIM_KEY_MOVING = "moving";
    private const string PREFIX_IN_GAME_FACTOR = "x";
    private const float _flyDuration = 0.75f;

    [FromView]
    private readonly Node _container = null!;

    [FromView]
    private readonly Label _stickerCountText = null!;

    public void ShowAndFlyToTarget(int picksCount, SKPoint target)
    {
        _stickerCountText.Text = $"{PREFIX_IN_GAME_FACTOR}{picksCount}";
        Run(ShowAndFlyToTargetRoutine(target));
    }

    private IEnumerator ShowAndFlyToTargetRoutine(SKPoint target)
    {
        var anim = Node.Get<Animator>()!;
        yield return anim.PlaySingleState(ANIM_KEY_OPEN);
        anim.Play(ANIM_KEY_MOVING);
        // Only the flight is awaited here, so its 0.75 decides when the node goes.
        yield return _container.Tween().MoveWorld(target, _flyDuration, Ease.InCubic);
        Node.Destroy();
    }
}
