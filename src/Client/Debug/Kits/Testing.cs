namespace Kestrune.Client.Debug;

/// <summary>Where all testers live.</summary>
public static class Testing
{
    public static Node testingParent =>
        Scene.Current.Root.Child(nameof(Testing)) ?? new Node(nameof(Testing), Scene.Current.Root);
}
