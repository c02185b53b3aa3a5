namespace Kestrune.Client.UI;

/// <summary>A box with bands at the top and the bottom, whose heights can be changed.</summary>
public sealed class ColoredFrame : Component
{
    private const float DEFAULT_BORDER_HEIGHT = 119;

    private float _headerScale = 1;
    private float _footerScale = 1;

    public float headerScale
    {
        get => _headerScale;
        set
        {
            _headerScale = value;
            UpdateView();
        }
    }

    public float footerScale
    {
        get => _footerScale;
        set
        {
            _footerScale = value;
            UpdateView();
        }
    }

    /// <summary>The picture behind everything else in the box.</summary>
    public Sprite? backgroundImage
    {
        get => Node.Children[0].Get<Picture>()?.Sprite;
        set => Node.Children[0].Get<Picture>()?.Sprite = value;
    }

    /// <summary>
    /// Gives the header and the footer, the third and fourth child of the node, their heights. One with the height 0 is hidden.
    /// </summary>
    public void UpdateView()
    {
        if (Node is not { Children.Count: >= 4 })
            return;
        SetBorderScale(Node.Children[2], _headerScale);
        SetBorderScale(Node.Children[3], _footerScale);
    }

    private static void SetBorderScale(Node border, float scale)
    {
        border.Active = scale != 0;
        border.Height = Math.Abs(scale) * DEFAULT_BORDER_HEIGHT;
    }

    protected override void OnEnable() => UpdateView();
}
