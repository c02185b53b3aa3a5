using SkiaSharp;

namespace Kestrune.Client.Lobby;

/// <summary>Gathers containers that stand elsewhere in the lobby in its row.</summary>
public sealed class LobbyHorizontalGroupView : Component
{
    /// <summary>Their names, from left to right.</summary>
    public string viewContainers { get; set; } = "";

    protected override void OnCreate()
    {
        var lobby = Node.FindAbove<LobbyView>()!.Node;
        foreach (var name in viewContainers.Split(' '))
        {
            var container = lobby.Descendant(name)!;
            container.MoveTo(Node);
            container.Scale = new SKPoint(1, 1);
        }
    }
}
