/*
 * Puts real files into a temporary folder and checks how loading and drawing react to them. One
 * test breaks an archive in two ways and expects an exception that names the file or the damaged
 * entry; the other compares the middle pixel of drawings that refer to a picture. Dispose removes
 * the folder with whatever a test left in it.
 */
using System.IO.Compression;
using System.Text;
using SkiaSharp;

namespace Kestrune.Stage.Tests;

/// <summary>Tests what is done with damaged content, and with content that asks for something outside its own file.</summary>
public sealed class ContentSourceTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public async Task A_damaged_archive_is_named()
    {
        var path = Path.Combine(_folder, "skin.zip");
        await File.WriteAllTextAsync(path, "this is no archive", TestContext.Current.CancellationToken);
        var error = await Assert.ThrowsAsync<ContentException>(() => Package.Load(path));
        Assert.StartsWith(path, error.Message);

        // ZipArchiveMode.Create refuses a path that already exists, so the text file has to go
        // first.
        File.Delete(path);
        using (var archive = ZipFile.Open(path, ZipArchiveMode.Create))
        using (var view = archive.CreateEntry("views/v.xml").Open())
            view.Write(Encoding.UTF8.GetBytes($"<view>{new string(' ', 500)}</view>"));
        var bytes = await File.ReadAllBytesAsync(path, TestContext.Current.CancellationToken);
        // The packed content begins right after the name of the entry.
        var packed = Encoding.Latin1.GetString(bytes).IndexOf("views/v.xml", StringComparison.Ordinal) + 11;
        // The zip directory at the end stays intact, so the damage shows only when the entry is
        // unpacked. The low three bits of 0xff announce a block of the reserved type 3, which no
        // inflater accepts.
        bytes.AsSpan(packed, 8).Fill(0xff);
        await File.WriteAllBytesAsync(path, bytes, TestContext.Current.CancellationToken);
        error = await Assert.ThrowsAsync<ContentException>(() => Package.Load(path));
        Assert.Contains("views/v.xml", error.Message);
    }

    [Fact]
    public void A_drawing_shows_nothing_from_outside_its_file()
    {
        using var red = SKSurface.Create(new SKImageInfo(10, 10));
        red.Canvas.Clear(SKColors.Red);
        using var picture = red.Snapshot();
        using var data = picture.Encode();
        var file = Path.Combine(_folder, "secret.png");
        File.WriteAllBytes(file, data.ToArray());

        // The inline picture proves that a drawing can show red at all; without it the next check
        // would also pass if images didn't work.
        Assert.Equal(SKColors.Red, Middle($"data:image/png;base64,{Convert.ToBase64String(data.ToArray())}"));
        Assert.NotEqual(SKColors.Red, Middle(new Uri(file).AbsoluteUri));

        static SKColor Middle(string address)
        {
            var drawing = $"""
                <svg xmlns="http://www.w3.org/2000/svg" width="10" height="10">
                  <image width="10" height="10" href="{address}"/>
                </svg>
                """;
            using var pixels = SKBitmap.FromImage(
                Sprite.From(Encoding.UTF8.GetBytes(drawing)).At(new SKSizeI(10, 10))!
            );
            return pixels.GetPixel(5, 5);
        }
    }
}
