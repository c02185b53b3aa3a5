namespace Kestrune.Gallery;

/// <summary>Boards that are larger than the screen.</summary>
public static class Worlds
{
    [Exhibit(After = 2)]
    public static void Island(Node screen) => Views.Create("island", screen);
}
