namespace Kestrune.Stage;

/// <summary>A part of a sound that can be played by itself, or by an instrument as a note.</summary>
internal abstract class SoundLayer
{
    public abstract void Play(Take take, Note note);
}
