namespace Kestrune.Stage;

/// <summary>The layers of sound that together make up each note of an instrument.</summary>
internal sealed record Instrument(string Name, SoundLayer[] Layers)
{
    public void Play(Take take, Note note)
    {
        foreach (var layer in Layers)
            layer.Play(take, note);
    }
}
