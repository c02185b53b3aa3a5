namespace Kestrune.Stage;

/// <summary>A part of a sound, which can be played by itself or as a note of an instrument.</summary>
internal abstract class SoundLayer
{
    public abstract void Play(Take take, Note note);
}
