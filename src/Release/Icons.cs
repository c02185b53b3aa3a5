using System.Buffers.Binary;
using System.Text;
using Kestrune.Client.UI;
using SkiaSharp;

namespace Kestrune.Release;

/// <summary>Draws the program's icon, in the format that each system wants.</summary>
internal static class Icons
{
    private const string Picture = "dice";

    /// <summary>The sizes in a macOS icon, with the codes that stand for them.</summary>
    private static readonly (string Kind, int Size)[] MacSizes =
    [
        ("ic11", 32),
        ("ic12", 64),
        ("ic07", 128),
        ("ic08", 256),
        ("ic09", 512),
    ];

    public static void WriteForLinux(string path) => File.WriteAllBytes(path, Draw(256));

    /// <summary>Writes an ICO file: a table of the pictures, then the pictures.</summary>
    public static void WriteForWindows(string path)
    {
        const int headLength = 6;
        const int lineLength = 16;
        int[] sizes = [16, 24, 32, 48, 64, 256];
        var pictures = Array.ConvertAll(sizes, Draw);
        using var writer = new BinaryWriter(File.Create(path));
        writer.Write((short)0);
        writer.Write((short)1);
        writer.Write((short)sizes.Length);
        var place = headLength + lineLength * sizes.Length;
        for (var i = 0; i < sizes.Length; i++)
        {
            // The size is one byte, in which 0 stands for 256.
            writer.Write((byte)sizes[i]);
            writer.Write((byte)sizes[i]);
            writer.Write((short)0);
            writer.Write((short)1);
            writer.Write((short)32);
            writer.Write(pictures[i].Length);
            writer.Write(place);
            place += pictures[i].Length;
        }
        foreach (var picture in pictures)
            writer.Write(picture);
    }

    /// <summary>
    /// Writes an ICNS file: a block for each picture, which begins with the picture's code and the block's length.
    /// </summary>
    public static void WriteForMac(string path)
    {
        var pictures = MacSizes.SelectMany(size => Block(size.Kind, Draw(size.Size))).ToArray();
        File.WriteAllBytes(path, Block("icns", pictures));
    }

    private static byte[] Block(string kind, byte[] data)
    {
        var block = new byte[8 + data.Length];
        Encoding.ASCII.GetBytes(kind, block);
        BinaryPrimitives.WriteInt32BigEndian(block.AsSpan(4), block.Length);
        data.CopyTo(block, 8);
        return block;
    }

    private static byte[] Draw(int size)
    {
        var picture = BgAssetsCollection.shipped.Pictures.Get(Picture, new SKSizeI(size, size))!;
        using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }
}
