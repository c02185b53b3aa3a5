/*
 * Opens and closes a tooltip by scaling its container, and runs a routine that fades its texts in
 * and out in turn. Open starts the routine and Close stops it; both return a promise for the end
 * of the movement. The texts should be set before Open, because the routine ends at once if the
 * list is empty.
 */
using System.Collections;

namespace Kestrune.Client.Lobby;

/// <summary>A tooltip beside the panel of a contest, which shows its texts in turn.</summary>
public sealed class ContestGameTooltipView : BgViewBehaviour
{
    private const float openDuration = 0.3f;
    private const float textShownDuration = 2;
    private const float textFadeDuration = 0.4f;

    [FromView]
    private readonly TextField _tooltipText = null!;

    [FromView]
    private readonly Node _container = null!,
        _bg_inGame = null!,
        _bg_endGame = null!;

    private Routine? _messages;
    /// <summary>
    /// Kept when the tooltip closes, so the next Open goes on with the text at which the last one
    /// stopped.
    /// </summary>
    private int lastText;

    public List<string> texts { get; set; } = [];

    public bool isOpen { get; private set; }

    public void ChangeBackground(bool inGame) => (_bg_inGame.Active, _bg_endGame.Active) = (inGame, !inGame);

    public IPromise Open()
    {
        // Must be set before the routine starts, as its loop runs only while isOpen is true.
        isOpen = _container.Active = true;
        _messages?.Stop();
        _messages = Run(ShowMessages());
        return Scale(from: 0, to: 1);
    }

    public IPromise Close(bool animate = true)
    {
        isOpen = false;
        _messages?.Stop();
        if (!animate)
        {
            _container.Active = false;
            return Promise.Resolved();
        }
        return Scale(from: 1, to: 0).Then(() => _container.Active = false);
    }

    protected override void Init()
    {
        base.Init();
        _container.Active = false;
    }

    private IPromise Scale(float from, float to)
    {
        var promise = new Promise();
        _container.Tween().Kill();
        _container.Tween().Scale(to, openDuration, Ease.OutQuad, from: from).OnDone(promise.Resolve);
        return promise;
    }

    private IEnumerator ShowMessages()
    {
        while (isOpen && texts.Count > 0)
        {
            // The remainder keeps the index valid if a shorter list has been set meanwhile: 4 with
            // three texts gives 1.
            _tooltipText.SetTextMapping(texts[lastText % texts.Count]);
            yield return _tooltipText.Node.Tween().Fade(1, textFadeDuration, from: 0);
            yield return Wait.Seconds(textShownDuration);
            // A single text stays on view instead of fading out and in again.
            if (texts.Count < 2)
                yield break;
            yield return _tooltipText.Node.Tween().Fade(0, textFadeDuration);
            lastText = (lastText + 1) % texts.Count;
        }
    }
}
