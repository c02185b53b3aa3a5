/*
 * Shows one place of a jackpot as full or empty through the states of its animator.
 */
namespace Kestrune.Client.Features.Picker;

/// <summary>A place for a gem in a small jackpot.</summary>
public sealed class PickerMiniJackpotItem : Component
{
    [FromView]
    private readonly Picture _image = null!;

    [FromView]
    private readonly Picture _emptyImage = null!;

    private Animator Anim => Node.Get<Animator>()!;

    public void Init(Sprite image, Sprite emptyImage, bool isFull)
    {
        (_image.Sprite, _emptyImage.Sprite) = (image, emptyImage);
        Anim.KeepsState = true;
        Anim.Play(isFull ? "idleOn" : "idleOff");
    }

    /// <summary>
    /// For a place filled just now; Init shows one that was full already at rest.
    /// </summary>
    public void TurnOn() => Anim.Play("turnOn");
}
