using SDL;

namespace Kestrune.Stage;

/// <summary>Turns the system's pointer and key events into those of the scene.</summary>
internal sealed class WindowInput
{
    public void Handle(in SDL_Event e) { }
}
