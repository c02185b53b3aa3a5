namespace Kestrune.Client.Features.Framework;

/// <summary>Holds the buttons of the features in the lobby. While there are any, the way to the room before makes room.</summary>
public sealed class MetaPanelView : Component
{
    protected override void OnResize() => Node.FindAbove<LobbyView>()?.roomGroupView.StepAside(Node.Height > 0);
}
