namespace Kestrune.Gallery;

/// <summary>
/// Marks a method that shows a view in the gallery. To add one, write into any class under <c>Exhibits/</c>:
/// <code>
/// [Exhibit]
/// public static void ExitGame(Node screen) => Views.Show("exitGame", screen);
/// </code>
/// The method fills an empty screen of 1280 x 720, and gives the exhibit its name. A test then runs the exhibit, and
/// fails when it shows next to nothing, has texts that can't be read, or reports a problem.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ExhibitAttribute : Attribute
{
    /// <summary>The seconds for which the view runs before its picture is taken.</summary>
    public double After { get; init; } = 1;

    /// <summary>Whether the picture is taken while things fly over others, so that covered texts don't count as faults.</summary>
    public bool IsMoving { get; init; }
}
