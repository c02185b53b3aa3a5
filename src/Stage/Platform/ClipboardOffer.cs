/*
 * Hands SDL a picture and a text as callbacks instead of finished data. Make wraps the bytes in an
 * object and passes a handle to it as SDL's user data. SDL calls Provide with that handle for each
 * kind requested, and Forget once it drops the offer.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using static SDL.SDL3;

namespace Kestrune.Stage;

/// <summary>A picture and a text on the system's clipboard. They stay in memory until something else is copied.</summary>
internal sealed unsafe class ClipboardOffer
{
    private const string Png = "image/png";

    /// <summary>
    /// All kinds but the first get the same UTF-8 bytes from Provide.
    /// </summary>
    private static readonly string[] Kinds = [Png, "text/plain;charset=utf-8", "text/plain", "UTF8_STRING"];

    private readonly byte[] _png;
    private readonly byte[] _text;

    private ClipboardOffer(byte[] png, string text)
    {
        // Pinned, because the system reads the bytes whenever somebody pastes.
        _png = GC.AllocateUninitializedArray<byte>(png.Length, pinned: true);
        png.CopyTo(_png, 0);
        // Sized in bytes, not characters: "é" takes 2. No terminating zero is added, as Provide
        // reports the length.
        _text = GC.AllocateUninitializedArray<byte>(Encoding.UTF8.GetByteCount(text), pinned: true);
        Encoding.UTF8.GetBytes(text, _text);
    }

    public static bool Make(byte[] png, string text)
    {
        // The handle keeps the object from being collected while only native code refers to it.
        var offer = GCHandle.Alloc(new ClipboardOffer(png, text));
        return SDL_SetClipboardData(&Provide, &Forget, GCHandle.ToIntPtr(offer), Kinds);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static nint Provide(nint offer, byte* kind, nuint* size)
    {
        var own = (ClipboardOffer)GCHandle.FromIntPtr(offer).Target!;
        var data = Marshal.PtrToStringUTF8((nint)kind) == Png ? own._png : own._text;
        *size = (nuint)data.Length;
        // Points into the array itself, so it is valid only until Forget frees the handle.
        return (nint)Unsafe.AsPointer(ref MemoryMarshal.GetArrayDataReference(data));
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Forget(nint offer) => GCHandle.FromIntPtr(offer).Free();
}
