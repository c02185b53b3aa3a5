namespace Kestrune.Gallery;

/// <summary>The view that the README of the stage has as its example.</summary>
public static class Greetings
{
    [Exhibit]
    public static void Greeting(Node screen) => Views.Show("greeting", screen);
}
