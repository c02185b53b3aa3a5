using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>Says how many pieces a game has brought, when all of them are found.</summary>
public sealed class PuzzleItemNotification : BgViewBehaviour
{
    private const string PREFIX_IN_GAME_FACTOR = "x";
    private const float SlideDuration = 0.5f;

    [FromView]
    private readonly Node _slider = null!;

    [FromView]
    private readonly TextField _puzzleItemsText = null!;

    public static PuzzleItemNotification Create(Node parent) =>
        Bg.assets.templates.puzzleInGameNotificaiton.Instantiate<PuzzleItemNotification>(parent);

    public void SetPuzzleItemText(string text) => _puzzleItemsText.text = PREFIX_IN_GAME_FACTOR + text;

    /// <summary>It stays for so many seconds, and is gone then.</summary>
    public void SlideInAndOut(float duration)
    {
        _slider.LocalPosition = Place(isOpen: false);
        Run(Slide());

        IEnumerator Slide()
        {
            yield return _slider.Tween().MoveLocal(Place(isOpen: true), SlideDuration, Ease.OutSine);
            yield return Wait.Seconds(duration);
            yield return _slider.Tween().MoveLocal(Place(isOpen: false), SlideDuration, Ease.OutSine);
            Node.Destroy();
        }
    }

    private SKPoint Place(bool isOpen) =>
        new(_slider.LocalPosition.X, _slider.Height * (_slider.Pivot.Y - (isOpen ? 0 : 1)));
}

/// <summary>Shows in its picture what stands for the plan.</summary>
public sealed class PuzzleItemIcon() : BaseQuestItemIcon("puzzle");
