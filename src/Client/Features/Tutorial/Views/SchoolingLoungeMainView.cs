/*
 * Draws the player's progress along a row of stage nodes. UpdateView is a coroutine that takes the
 * current tier from the controller, marks the stages and, after a newly completed one, lets the
 * picture jump over from the stage before. It has to run to its end, since the new stage is marked
 * only after the jump.
 */
using System.Collections;

namespace Kestrune.Client.Features.Tutorial;

/// <summary>Shows the five stages of the tutorial, with the player's picture on the current one.</summary>
public sealed class SchoolingLoungeMainView : Component
{
    private const double MoveTime = 0.9;
    private const double Hop = 60;

    [FromView]
    private readonly Node _stages = null!;

    [FromView]
    private readonly Node _userImage = null!;

    private static SchoolingController Schooling => Bg.C.schooling;

    /// <param name="isNew">Whether the player has just completed the stage before.</param>
    public IEnumerator UpdateView(bool isNew)
    {
        _userImage.Get<AvatarView>()!.SetModel(Bg.M.player);
        // The tier is used as an index, so it has to be lower than the number of stage nodes.
        var (present, stages) = (Schooling.currentTierOrder, _stages.Children);
        // With tier 2 just reached, the picture starts on stage 1 and jumps to stage 2. Tier 0 has
        // no stage before it, so the picture is only placed.
        var isMoving = isNew && present > 0;
        Mark(isMoving ? present - 1 : present);
        Place(stages[isMoving ? present - 1 : present]);
        if (!isMoving)
            yield break;
        yield return Timer.Delay((float)MoveTime / 2);
        Schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_TOWER_SLIDE);
        yield return _userImage.Tween().Jump(PlaceOn(stages[present]), Hop, MoveTime, Ease.InOutSine);
        Schooling.baseFeature.PlaySound(SchoolingLounge.SOUND_STEP_PROGRESS);
        Mark(present);
    }

    private void Place(Node stage) => _userImage.LocalPosition = PlaceOn(stage);

    private SkiaSharp.SKPoint PlaceOn(Node stage)
    {
        // The layout has to be settled before the stage's position is read, or the picture could
        // aim at an outdated place. Only X follows the stage; the picture keeps its own height.
        Scene.Layouts.Settle();
        return new(_userImage.Parent!.FromWorld(stage.WorldCenter).X, _userImage.LocalPosition.Y);
    }

    private void Mark(int present)
    {
        // Once the tutorial is over, all stages count as done and none as current. Before that,
        // with present at 2, stages 0 and 1 are done, 2 is current, and later ones are dimmed.
        var isOver = Schooling.tutorialComplete || Schooling.canRepeatLessons;
        for (var i = 0; i < _stages.Children.Count; i++)
        {
            var stage = _stages.Children[i];
            stage.Child("done")!.Active = i < present || isOver;
            stage.Child("now")!.Active = i == present && !isOver;
            stage.Child("picture")!.Alpha = i <= present ? 1 : 0.45f;
        }
    }
}
