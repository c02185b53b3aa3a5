using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>The window's loop: it waits for the next event or frame, whichever comes first.</summary>
public sealed unsafe partial class Window
{
    /// <summary>
    /// An SDL_EVENT_WINDOW_EXPOSED event has this value while the system blocks the loop, such as during a resize.
    /// </summary>
    private const int IsHeld = 1;

    /// <summary>Shows the scene until the window is closed.</summary>
    public void Run()
    {
        TakeSurface();
        _nextFrame = Now;
        while (_open)
        {
            Wait(_nextFrame);
            if (_isWanted)
                ComeForward();
            RunFrame();
        }
    }

    public void Close()
    {
        _open = false;
        Wake();
    }

    private double Now => _scene.Clock.RealTime;

    private void ComeForward()
    {
        _isWanted = false;
        if (SDL_GetWindowFlags(_window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED))
            SDL_RestoreWindow(_window);
        SDL_RaiseWindow(_window);
    }

    private void RunFrame()
    {
        if (_scene.IsPaused || Now < _nextFrame - 0.0005)
            return;
        _nextFrame = Math.Max(_nextFrame + 1 / FrameRate(), Now);
        _eventsSinceFrame = false;
        _scene.Step();
        if (_scene.NeedsDraw)
            Show();
    }

    /// <summary>
    /// Keeps the game running while the player holds the title bar or an edge. Some systems then don't return from the wait for
    /// events, but only ask for a new picture again and again.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(nint self, SDL_Event* e)
    {
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == IsHeld)
            ((Window)GCHandle.FromIntPtr(self).Target!).RunFrameWhileHeld();
        return true;
    }

    private void RunFrameWhileHeld()
    {
        int width;
        int height;
        if (SDL_GetWindowSizeInPixels(_window, &width, &height) && _scene.Pixels != new SKSizeI(width, height))
            TakeSurface();
        RunFrame();
    }

    /// <summary>
    /// Waits until it is time for the next frame or an event comes, and handles all events that are there. If the scene needs no
    /// frame, only an event ends the wait.
    /// </summary>
    private void Wait(double nextFrame)
    {
        var wanted =
            _scene.IsPaused ? null
            : _eventsSinceFrame ? 0
            : _scene.NextFrameIn;
        var wait = wanted is { } seconds ? Math.Max(nextFrame - Now, seconds) : -1;
        _housekeeping.Do(Now, wait);
        SDL_Event e;
        var hasEvents = SDL_WaitEventTimeout(&e, wait < 0 ? -1 : (int)Math.Ceiling(wait * 1000 - 0.2));
        // If the window was minimised, the event that restores it ends the pause. After that event, the sleep would count twice.
        if (_sleep.MachineSlept(_scene.Clock) && !_scene.IsPaused)
        {
            _scene.Pause(true);
            _scene.Pause(false);
        }
        if (!hasEvents)
            return;
        _eventsSinceFrame = true;
        do Handle(e);
        while (SDL_PollEvent(&e));
    }

    private void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                _open = false;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED:
            case SDL_EventType.SDL_EVENT_WINDOW_SAFE_AREA_CHANGED:
                TakeSurface();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                _scene.Redraw();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                _scene.IsWatched = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _scene.IsWatched = false;
                _input.LoseFocus();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                _scene.IsWatched = false;
                _scene.IsMinimised = RunsMinimised;
                _scene.Pause(!RunsMinimised);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                _scene.IsWatched = IsInFront;
                _scene.IsMinimised = false;
                _scene.Pause(false);
                _scene.Redraw();
                break;
            case SDL_EventType.SDL_EVENT_DROP_FILE
                when OperatingSystem.IsMacOS()
                    && Marshal.PtrToStringUTF8((nint)e.drop.data) is { } link
                    && link.Contains("://"):
                LinkOpened?.Invoke(link);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN when IsFullScreenKey(e.key):
                FullScreen = !FullScreen;
                break;
            default:
                _input.Handle(e);
                break;
        }
    }

    private static bool IsFullScreenKey(SDL_KeyboardEvent key) =>
        !key.repeat
        && (
            key.key == SDL_Keycode.SDLK_F11
            || (key.key == SDL_Keycode.SDLK_RETURN && (key.mod & SDL_Keymod.SDL_KMOD_ALT) != 0)
        );

    /// <summary>
    /// A frame rate near <see cref="TargetFrameRate"/> that divides the display's rate evenly, since any other would stutter;
    /// the target itself when the display's rate is unknown or below 30 Hz.
    /// </summary>
    private double FrameRate()
    {
        var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
        return mode == null || mode->refresh_rate < 30
            ? TargetFrameRate
            : mode->refresh_rate / Math.Max(1, Math.Round(mode->refresh_rate / TargetFrameRate));
    }

    private void EndBySignal(PosixSignalContext context)
    {
        context.Cancel = true;
        Close();
    }

    /// <summary>Ends the wait for events; any thread may call it.</summary>
    private static void Wake()
    {
        var e = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&e);
    }
}
