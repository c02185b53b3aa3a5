namespace Kestrune.Stage;

/// <summary>The layers that together play a note.</summary>
internal sealed record Instrument(string Name, SoundLayer[] Layers)
{
    public void Play(Take take, Note note)
    {
        foreach (var layer in Layers)
            layer.Play(take, note);
    }
}
