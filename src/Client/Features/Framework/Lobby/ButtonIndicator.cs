namespace Kestrune.Client.Features.Framework;

/// <summary>The badge of a button: how many things wait behind it, or a sign that something does.</summary>
public sealed class ButtonIndicator : Component
{
    private const string ANIMATION_NAME_WIGGLE = "wiggle";
    private const int Most = 99;

    [FromView]
    private readonly Label _label = null!;

    public void UpdateIndicator(string text, bool isActive)
    {
        _label.Text = text;
        Node.Active = isActive;
        if (isActive && Node.Get<Animator>() is { } anim)
            anim.Play(ANIMATION_NAME_WIGGLE);
    }

    public void UpdateIndicator(int count) => UpdateIndicator(Currency.FormatNumber_Max(count, Most), count > 0);
}
