namespace Kestrune.Client.UI;

/// <summary>Gives the children of a node numbered names.</summary>
public class SortChildrenNames : Component
{
    public string prefix { get; set; } = "";

    public int startingNum { get; set; }

    protected override void OnStart() => Sort();

    public void Sort()
    {
        for (var i = 0; i < Node.Children.Count; i++)
            Node.Children[i].Name = $"{prefix} ({startingNum + i})";
    }
}
