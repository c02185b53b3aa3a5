using System.Collections;
using SkiaSharp;

namespace Kestrune.Client.Features.Puzzle;

/// <summary>The notice that shows how many puzzle pieces a game has brought, once all of them are found.</summary>
public sealed class PuzzleItemNotification : BgViewBehaviour
{
    private const string PREFIX_IN_GAME_FACTOR = "x";
    private const string ANIM_KEY_OPEN = "open";
    private const float SlideDuration = 0.5f;

    /// <summary>The seconds for which the notice can be read when it springs open.</summary>
    private const float TTL = 5;

    [FromView]
    private readonly Node _slider = null!;

    [FromView]
    private readonly TextField _puzzleItemsText = null!;

    public bool isOpen { get; private set; }

    public static PuzzleItemNotification Create(Node parent) =>
        Bg.assets.templates.puzzleInGameNotificaiton.Instantiate<PuzzleItemNotification>(parent);

    public void SetPuzzleItemText(string text) => _puzzleItemsText.text = PREFIX_IN_GAME_FACTOR + text;

    /// <summary>Lets the notice slide in, and out again after a number of seconds.</summary>
    public void SlideInAndOut(float duration)
    {
        isOpen = true;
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

    /// <summary>Lets the notice spring open and stay longer than usual, for tables that give more pieces.</summary>
    public void PlayOpenAnim()
    {
        if (isOpen)
            return;
        isOpen = true;
        Run(Open());

        IEnumerator Open()
        {
            Node.Get<Animator>()!.Play(ANIM_KEY_OPEN);
            yield return Wait.Seconds(TTL);
            Node.Destroy();
        }
    }

    private SKPoint Place(bool isOpen) =>
        new(_slider.LocalPosition.X, _slider.Height * (_slider.Pivot.Y - (isOpen ? 0 : 1)));
}

/// <summary>Puts the icon of the puzzle's plan into the picture on the same node.</summary>
public sealed class PuzzleItemIcon() : BaseQuestItemIcon("puzzle");
