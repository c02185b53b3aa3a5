namespace Kestrune.Gallery;

/// <summary>What the stage's own page shows as an example.</summary>
public static class Greetings
{
    [Exhibit]
    public static void Greeting(Node screen) => Views.Show("greeting", screen);
}
