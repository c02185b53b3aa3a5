/*
 * Disables the button on a click, so that the gift opens once, then punches and fades the gift and
 * destroys the component's node at the end.
 */
namespace Kestrune.Gallery;

/// <summary>A gift that opens when its button is clicked.</summary>
public sealed class Greeting : Component
{
    [FromView]
    private readonly Node _gift = null!;

    [FromView]
    private readonly Button _open = null!;

    protected override void OnCreate() => _open.OnClick.Add(Open);

    private void Open()
    {
        _open.Interactable = false;
        _gift.Tween().PunchScale(0.25, 0.5);
        _gift.Tween().Fade(0, 0.3).After(0.5).OnDone(() => Node.Destroy());
    }
}
