using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>
/// The native window that shows a scene: it turns the system's events into the scene's input, paces the frames and shows the
/// picture. While nothing moves, it sleeps.
/// </summary>
public sealed unsafe partial class Window : IDisposable
{
    private const int SmallestWidth = 960;
    private const int SmallestHeight = 540;

    private readonly SDL_Window* _window;
    private readonly GCHandle _self;
    private readonly SleepWatch _sleep = new();
    private readonly Housekeeping _housekeeping = new();
    private readonly List<PosixSignalRegistration> _signals = [];
    private Scene _scene;
    private WindowInput _input;
    private SKSurface? _surface;
    private double _nextFrame;
    private bool _open = true;
    private volatile bool _isWanted;
    private bool _eventsSinceFrame;

    public Window(Scene scene, string title)
    {
        _scene = scene;
        SDL_SetHint("SDL_FRAMEBUFFER_ACCELERATION"u8, "0"u8);
        SDL_SetHint("SDL_VIDEO_ALLOW_SCREENSAVER"u8, "1"u8);
        SDL_SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH"u8, "1"u8);
        // With XInput2, X11 reports a quick click twice, and the second one would undo what the first one did.
        SDL_SetHint("SDL_VIDEO_X11_XINPUT2"u8, "0"u8);
        // Otherwise Windows wouldn't bring the window to the front while the player uses another program.
        SDL_SetHint("SDL_FORCE_RAISEWINDOW"u8, "1"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new PlatformException(
                SystemLibraries.Missing() ?? $"No window can be opened here: {SDL_GetError()}. Is there a display?"
            );
        _window = SDL_CreateWindow(
            title,
            (int)Scene.Reference.Width,
            (int)Scene.Reference.Height,
            SDL_WindowFlags.SDL_WINDOW_RESIZABLE
                | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY
                | SDL_WindowFlags.SDL_WINDOW_HIDDEN
        );
        if (_window == null)
            throw new PlatformException($"No window can be opened here: {SDL_GetError()}.");
        TakePlace();
        SDL_ShowWindow(_window);
        _input = Connect(scene);
        _self = GCHandle.Alloc(this);
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(_self));
        foreach (var signal in new[] { PosixSignal.SIGINT, PosixSignal.SIGTERM })
            _signals.Add(PosixSignalRegistration.Create(signal, EndBySignal));
    }

    /// <summary>
    /// Raised with a link that the player has opened for this program. Only macOS reports links here, including the one that
    /// started the program.
    /// </summary>
    public event Action<string>? LinkOpened;

    /// <summary>Sets whether the screen stays on while the player touches nothing.</summary>
    public void KeepScreenOn(bool value)
    {
        if (value)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
    }

    /// <summary>Whether the window fills the whole screen. The system may change this too.</summary>
    public bool FullScreen
    {
        get => SDL_GetWindowFlags(_window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set => SDL_SetWindowFullscreen(_window, value);
    }

    /// <summary>The number of frames per second to aim at while something in the scene moves.</summary>
    public int TargetFrameRate { get; set; } = 60;

    /// <summary>Whether the scene goes on while the window is minimised. Otherwise it pauses.</summary>
    public bool RunsMinimised { get; init; }

    /// <summary>Whether the player has this window in front, and not another program's.</summary>
    public bool IsInFront => SDL_GetWindowFlags(_window).HasFlag(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    /// <summary>
    /// Marks the window in the system's list of windows until the player brings it to the front. Does nothing while it is there.
    /// </summary>
    public void CallPlayer()
    {
        if (!IsInFront)
            SDL_FlashWindow(_window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
    }

    public void SetIcon(SKImage picture)
    {
        using var bitmap = new SKBitmap(
            new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul)
        );
        picture.ReadPixels(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes, 0, 0);
        var icon = SDL_CreateSurfaceFrom(
            bitmap.Width,
            bitmap.Height,
            SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888,
            bitmap.GetPixels(),
            bitmap.RowBytes
        );
        SDL_SetWindowIcon(_window, icon);
        SDL_DestroySurface(icon);
    }

    /// <summary>Shows another scene from the next frame on. The previous scene stays as it is.</summary>
    public void Show(Scene scene)
    {
        Disconnect();
        scene.IsWatched = _scene.IsWatched;
        _scene = scene;
        _input = Connect(scene);
        _nextFrame = Now;
        TakeSurface();
    }

    /// <summary>
    /// Runs and shows one frame before the loop begins, so that the player sees something while the program starts.
    /// </summary>
    public void ShowAtOnce()
    {
        TakeSurface();
        _scene.Step();
        Show();
    }

    /// <summary>Brings the window to the front, even if it is minimised. Any thread may call it.</summary>
    public void Raise()
    {
        _isWanted = true;
        Wake();
    }

    public void Dispose()
    {
        Disconnect();
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(_self));
        _self.Free();
        foreach (var signal in _signals)
            signal.Dispose();
        _surface?.Dispose();
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private WindowInput Connect(Scene scene)
    {
        scene.System<Clipboard>().IsShared = true;
        scene.Main.Woken += Wake;
        return new WindowInput(scene, _window);
    }

    private void Disconnect()
    {
        _scene.Main.Woken -= Wake;
        _input.Dispose();
    }

    private void Show()
    {
        if (_surface == null)
            return;
        var drawn = _scene.DrawChanges(_surface.Canvas);
        if (drawn.Count == 0)
            return;
        var places = stackalloc SDL_Rect[drawn.Count];
        for (var i = 0; i < drawn.Count; i++)
            places[i] = new SDL_Rect
            {
                x = drawn[i].Left,
                y = drawn[i].Top,
                w = drawn[i].Width,
                h = drawn[i].Height,
            };
        SDL_UpdateWindowSurfaceRects(_window, places, drawn.Count);
    }

    /// <summary>Takes the window's own memory to draw into. It is replaced whenever the window's size changes.</summary>
    private void TakeSurface()
    {
        _surface?.Dispose();
        var memory = SDL_GetWindowSurface(_window);
        if (memory == null)
            throw new PlatformException($"The window can't be drawn into: {SDL_GetError()}.");
        var info = new SKImageInfo(memory->w, memory->h, SKColorType.Bgra8888, SKAlphaType.Opaque);
        _surface =
            SKSurface.Create(info, memory->pixels, memory->pitch)
            ?? throw new PlatformException("The display shows too few colours: set it to 24 bits or more.");
        var size = new SKSizeI(memory->w, memory->h);
        _scene.Resize(size, FindSafeArea(size));
    }

    private SKRectI? FindSafeArea(SKSizeI pixels)
    {
        SDL_Rect safe;
        int width;
        int height;
        if (!SDL_GetWindowSafeArea(_window, &safe) || !SDL_GetWindowSize(_window, &width, &height))
            return null;
        var (x, y) = ((float)pixels.Width / width, (float)pixels.Height / height);
        return SKRectI.Round(new(safe.x * x, safe.y * y, (safe.x + safe.w) * x, (safe.y + safe.h) * y));
    }

    private void TakePlace()
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect bounds;
        var room =
            SDL_GetDisplayUsableBounds(display, &bounds) && bounds is { w: > 0, h: > 0 }
                ? SKRectI.Create(bounds.x, bounds.y, bounds.w, bounds.h)
                : SKRectI.Create((int)Scene.Reference.Width, (int)Scene.Reference.Height);
        int top,
            left,
            bottom,
            right;
        // Where the size of the frame isn't known, the system itself keeps the window on the screen.
        var knowsFrame = SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right) && top > 0;
        var place = FirstPlace.Find(
            room,
            knowsFrame ? new SKRectI(left, top, right, bottom) : default,
            SDL_GetDisplayContentScale(display)
        );
        SDL_SetWindowMinimumSize(_window, Math.Min(SmallestWidth, place.Width), Math.Min(SmallestHeight, place.Height));
        SDL_SetWindowSize(_window, place.Width, place.Height);
        if (knowsFrame)
            SDL_SetWindowPosition(_window, place.Left, place.Top);
    }
}
