namespace Kestrune.Client.Debug;

/// <summary>The place of the testers' instances in the scene.</summary>
public static class Testing
{
    public static Node testingParent =>
        Scene.Current.Root.Child(nameof(Testing)) ?? new Node(nameof(Testing), Scene.Current.Root);
}
