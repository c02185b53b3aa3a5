namespace Kestrune.Client.Features.Bingo;

/// <summary>The darkness behind the cards, which can be clicked.</summary>
public sealed class BingoExternalDarkView : Component, IBingoExternalDarkenView
{
    private const float _defaultFadeOutTime = 0.4f;
    private const float _defaultFadeInTime = 0.4f;

    [FromView]
    private readonly ColliderButton2D _colliderBtn = null!;

    private Tween? _tween;

    /// <summary>
    /// Sets what a click on the darkness does. It counts only in full darkness, since the second half of a double click on a
    /// booster's button lands here, too.
    /// </summary>
    public void Init(Action onClick) =>
        _colliderBtn.SetListener(() =>
        {
            if (_colliderBtn.Node.Alpha >= 1)
                onClick();
        });

    public void FadeIn()
    {
        _colliderBtn.Node.Active = true;
        Fade(1, _defaultFadeInTime);
    }

    public void FadeOut()
    {
        _colliderBtn.SetListener(null);
        Fade(0, _defaultFadeOutTime).OnDone(() => _colliderBtn.Node.Active = false);
    }

    private Tween Fade(float alpha, float seconds)
    {
        _tween?.Kill();
        return _tween = _colliderBtn.Node.Tween().Fade(alpha, seconds);
    }
}
