using System.Globalization;

namespace Kestrune.Client.UI;

/// <summary>Where each picture is on a sheet of pictures.</summary>
public sealed record TextureAtlas(string id, int width, int height, IReadOnlyList<SubTexture> subTextures)
{
    /// <exception cref="FormatException">A size or place isn't a number.</exception>
    /// <exception cref="InvalidDataException">A picture has no name, or isn't on the sheet.</exception>
    public static TextureAtlas Parse(string xml)
    {
        var data = XMLTools.ParseXmlString<TextureAtlasData.TextureAtlas>(xml);
        var (width, height) = (Number(data.Width), Number(data.Height));
        return new("0", width, height, [.. data.SubTextures.Select(picture => Read(picture, width, height))]);
    }

    private static SubTexture Read(TextureAtlasData.SubTexture data, int sheetWidth, int sheetHeight)
    {
        var name = data.Name.Split(['/', '\\'], StringSplitOptions.RemoveEmptyEntries).LastOrDefault();
        var (width, height, x, top) = (Number(data.Width), Number(data.Height), Number(data.X), Number(data.Y));
        if (name == null || width <= 0 || height <= 0 || x < 0 || top < 0)
            throw new InvalidDataException($"'{data.Name}' is no picture of the sheet.");
        if (width > sheetWidth - x || height > sheetHeight - top)
            throw new InvalidDataException($"'{data.Name}' doesn't lie on the sheet.");
        return new(
            name,
            width,
            height,
            x,
            sheetHeight - height - top,
            bool.TryParse(data.Rotated, out var turned) && turned
        );
    }

    private static int Number(string text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
}

/// <summary>
/// The place of a picture on a sheet, with y counted from the bottom. A rotated picture is turned clockwise by 90° on the sheet.
/// </summary>
public sealed record SubTexture(string name, int width, int height, int x, int y, bool rotated);
