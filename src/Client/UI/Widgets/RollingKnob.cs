namespace Kestrune.Client.UI;

/// <summary>Rolls the checker of a switch from one end to the other when the switch changes.</summary>
public sealed class RollingKnob : Component
{
    private const double Time = 0.14;

    protected override void OnCreate() => Node.Get<Toggle>()!.OnChange.Add(Roll);

    private void Roll(bool isOn)
    {
        if (Node.Child(isOn ? "on" : "off")?.Descendant("knob") is not { } knob)
            return;
        var way = (Node.Width - knob.Width) * (isOn ? -1 : 1);
        knob.Tween().Kill();
        knob.Tween().Number(way, 0, Time, x => knob.Offset = new((float)x, 0));
        knob.Tween().Rotate(0, Time, from: isOn ? -180 : 180);
    }
}
