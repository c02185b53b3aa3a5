namespace Kestrune.Client.Accounts;

/// <summary>A line of the settings. A click anywhere on the line counts as one on its switch or button.</summary>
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

/// <summary>Makes the switches and buttons of the settings smaller when there are many lines.</summary>
public sealed class SettingLinesView : Component
{
    /// <summary>The number of lines up to which switches and buttons have their usual size.</summary>
    private const int Usual = 6;

    /// <summary>The scale of switches and buttons when the settings have many lines.</summary>
    private const float Close = 0.88f;

    private int _count;

    /// <summary>Whether as many lines are visible as before, so that there is nothing to do.</summary>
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
            if (line.Find<Control>() is { } control && control.Node != line)
                control.Node.Scale = new(scale, scale);
        }
    }
}
