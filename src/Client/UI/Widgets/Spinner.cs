namespace Kestrune.Client.UI;

/// <summary>Turns its node without end, while something loads.</summary>
public sealed class Spinner : Component
{
    /// <summary>The seconds for one turn.</summary>
    public float spinDuration { get; set; } = 1;

    /// <summary>Whether the node turns counter-clockwise.</summary>
    public bool ccw { get; set; }

    public Ease ease { get; set; } = Ease.Linear;

    public static Spinner Create(Node parent) => Bg.assets.templates.spinner.Instantiate<Spinner>(parent);

    public void Spin() => this.Tween().Rotate(ccw ? -360 : 360, spinDuration, ease, 0).Loop();

    protected override void OnEnable() => Spin();

    protected override void OnDisable() => this.Tween().Kill();
}
