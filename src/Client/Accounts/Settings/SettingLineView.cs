namespace Kestrune.Client.Accounts;

/// <summary>A line of the settings. A click beside its switch or button means that, too.</summary>
public sealed class SettingLineView : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e)
    {
        if (Node.Find<Toggle>() is { IsUsable: true } toggle)
            toggle.OnPointerClick(e);
        else
            Node.Find<Button>()?.OnPointerClick(e);
    }
}

/// <summary>Lines that share the height of their place: there are more of them for some players.</summary>
public sealed class SettingLinesView : Component
{
    /// <summary>More lines than these stand close.</summary>
    private const int Usual = 6;

    /// <summary>Size of switches and buttons then.</summary>
    private const float Close = 0.88f;

    private int _count;

    /// <summary>Each line knows itself whether it is there.</summary>
    protected override bool Idle => Lines.Count() == _count;

    private IEnumerable<Node> Lines => Node.Children.Where(line => line.Active);

    protected override void OnLateUpdate()
    {
        if (Idle)
            return;
        var lines = Lines.ToList();
        _count = lines.Count;
        var scale = _count > Usual ? Close : 1;
        foreach (var (index, line) in lines.Index())
        {
            line.Child("seam")?.Active = index > 0;
            line.Child("arrow")?.Scale = new(Bg.M.text.dir == LangDir.RTL ? -1 : 1, 1);
            if (line.Find<Control>() is { } control && control.Node != line)
                control.Node.Scale = new(scale, scale);
        }
    }
}
