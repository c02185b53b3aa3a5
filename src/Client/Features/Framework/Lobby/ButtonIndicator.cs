namespace Kestrune.Client.Features.Framework;

/// <summary>The badge of a button: how many things wait behind it, or a sign that something does.</summary>
public sealed class ButtonIndicator : Component
{
    private const string ANIMATION_NAME_WIGGLE = "wiggle";
    private const int Most = 99;

    [FromView]
    private readonly Label _label = null!;

    private bool _isQuiet;

    /// <summary>How many things the badge stands for; 1 for a text, 0 while the badge is hidden.</summary>
    public int count { get; private set; }

    /// <summary>Whether the badge is less bright, because another button is more important.</summary>
    public bool isQuiet
    {
        get => _isQuiet;
        set
        {
            if (_isQuiet == value)
                return;
            _isQuiet = value;
            Node.Get<Panel>()!.Painter = Bg.assets.content.Value<Painter>(value ? "badge-quiet" : "badge");
            if (!value)
                Wiggle();
        }
    }

    public void UpdateIndicator(string text, bool isActive) => Show(text, isActive ? 1 : 0);

    public void UpdateIndicator(int count) => Show(Currency.FormatNumber_Max(count, Most), count);

    private void Show(string text, int count)
    {
        var isActive = count > 0;
        var isNews = isActive && (text != _label.Text || !Node.Active);
        _label.Text = text;
        this.count = count;
        Node.Active = isActive;
        if (Node.FindAbove<NextThing>() is { } next)
            next.Choose();
        else if (isNews)
            Wiggle();
    }

    private void Wiggle()
    {
        if (Node.FindAbove<Animator>() is { } anim && anim.Has(ANIMATION_NAME_WIGGLE))
            anim.Play(ANIMATION_NAME_WIGGLE);
    }
}
