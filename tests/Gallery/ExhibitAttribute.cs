namespace Kestrune.Gallery;

/// <summary>
/// Marks a method that shows a view in the gallery. To add one, write into any class under <c>Exhibits/</c>:
/// <code>
/// [Exhibit]
/// public static void ExitGame(Node screen) => Views.Show("exitGame", screen);
/// </code>
/// The method fills an empty screen of 1280 x 720; its name is that of the exhibit. A test then writes its picture and
/// fails when the picture is empty or anything was reported.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExhibitAttribute : Attribute
{
    /// <summary>The seconds for which the view runs before its picture is taken.</summary>
    public double After { get; init; } = 1;

    /// <summary>Whether the picture is taken while things fly over others, so that nobody looks for texts that are covered.</summary>
    public bool IsMoving { get; init; }
}
