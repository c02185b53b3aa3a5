/*
 * Writes binary files like those of the earlier edition, lets the client's device start read them
 * and checks what is taken over. The constructor creates the folder in which the client looks,
 * below a temporary root, and this has to happen before Init. Write puts the header before a
 * file's values and Name encodes the texts in them, while the tests spell out the type markers
 * between. SOReader is also tested alone on its packed numbers.
 */
using System.Buffers.Binary;
using System.Text;
using Kestrune.Client.Core.EarlierEdition;

namespace Kestrune.Client.Tests;

/// <summary>The player, language and sounds that an earlier edition has left on this machine.</summary>
public sealed class EarlierEditionTests : IDisposable
{
    private readonly ClientStage _client = new();
    private readonly string _root = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly string _place;

    public EarlierEditionTests()
    {
        var folders = new Folders("kestrune", _root);
        _client.Stage.Scene.SetSingle(folders);
        _place = Path.Combine(
            folders.OtherPrograms,
            "com.kestrunegammon",
            "Local Store",
            "#SharedObjects",
            "Zorvane.swf"
        );
        Directory.CreateDirectory(_place);
    }

    public void Dispose()
    {
        _client.Dispose();
        Directory.Delete(_root, recursive: true);
    }

    [Fact]
    public void Its_player_language_and_sounds_are_taken_over_once()
    {
        // The first file's device id counts. The second file has a list, which is skipped, and refers back to one of its own
        // texts.
        Write("deviceData", [.. Name("deviceId"), 6, .. Name("old-device-1"), 0, .. Name("fxSound"), 2]);
        // A 6 announces a text and a 3 means true. The final 8 is even and therefore refers to an
        // earlier text, number 8 / 2 = 4. Counted from 0, the texts are deviceId, another, list,
        // bgSound and de, so the language is German.
        Write(
            "KestruneBackgammonDataSnapshot",
            [
                .. Name("deviceId"),
                6,
                .. Name("another"),
                0,
                .. Name("list"),
                9,
                3,
                1,
                0,
                .. Name("bgSound"),
                3,
                0,
                .. Name("de"),
                1,
                0,
                .. Name("clientLanguage"),
                6,
                8,
            ]
        );
        Bg.C.device.Init();
        Assert.Equal("old-device-1", Bg.M.device.deviceId);
        Assert.Equal(BgLang.German, TextModel.ResolveDefaultLang());
        Assert.Equal((true, false), (Bg.C.sound.bgMusicOn, Bg.C.sound.fxSoundOn));

        // The player's own choice now differs from the old file. With the old folder gone, a
        // second Init must keep both this choice and the device id.
        Bg.C.sound.fxSoundOn = true;
        Directory.Delete(_place, recursive: true);
        Bg.C.device.Init();
        Assert.Equal(("old-device-1", true), (Bg.M.device.deviceId, Bg.C.sound.fxSoundOn));
    }

    [Fact]
    public void A_broken_file_harms_nobody_and_stays_as_it_is()
    {
        // The device id comes last, so each shortened file lacks at least its final byte, and a
        // new id beginning with "b_" must be made instead. The loop stops one byte short of the
        // whole file.
        Write("deviceData", [.. Name("level"), 4, 0x81, 0, 0, .. Name("deviceId"), 6, .. Name("old-device-1")]);
        var file = Path.Combine(_place, "deviceData.sol");
        var whole = File.ReadAllBytes(file);
        for (var length = 0; length < whole.Length; length++)
        {
            File.WriteAllBytes(file, whole[..length]);
            // Without this, Init would keep the id from the pass before, and the shortened file
            // would make no difference.
            Bg.C.device.DeleteDeviceId();
            Bg.C.device.Init();
            Assert.StartsWith("b_", Bg.M.device.deviceId);
            Assert.Equal(whole[..length], File.ReadAllBytes(file));
        }
    }

    /// <summary>
    /// The first three bytes give 7 bits each, their high bit telling that another byte follows,
    /// and a fourth gives all 8, which makes 29 bits. 0x81 0x00 is 1 * 128 + 0 = 128. The topmost
    /// of the 29 bits is the sign: the third case sets only this bit, which is -268435456, and the
    /// last sets them all, which is -1.
    /// </summary>
    [Theory]
    [InlineData(new byte[] { 0x05 }, 5)]
    [InlineData(new byte[] { 0x81, 0x00 }, 128)]
    [InlineData(new byte[] { 0xC0, 0x80, 0x80, 0x00 }, -268435456)]
    [InlineData(new byte[] { 0xFF, 0xFF, 0xFF, 0xFF }, -1)]
    public void Numbers_are_read_from_one_byte_or_more(byte[] bytes, int number) =>
        Assert.Equal(number, new SOReader(bytes).ReadCompressedInt());

    /// <summary>
    /// The length is doubled and 1 added, since an odd number marks a text that is written out and
    /// not referred to: "de" begins with 5. This fits ASCII texts of up to 63 characters, as 64
    /// would need a second byte for the length.
    /// </summary>
    private static byte[] Name(string text) => [(byte)(text.Length * 2 + 1), .. Encoding.UTF8.GetBytes(text)];

    private void Write(string name, byte[] values)
    {
        byte[] rest =
        [
            .. "TCSO"u8,
            0,
            4,
            0,
            0,
            0,
            0,
            0,
            (byte)name.Length,
            .. Encoding.UTF8.GetBytes(name),
            0,
            0,
            0,
            3,
        ];
        // Six bytes precede the rest: 0, 0xBF and the size in four bytes, highest first. The size
        // counts only what follows these six, hence the subtraction.
        var file = new byte[6 + rest.Length + values.Length];
        file[1] = 0xBF;
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(2), file.Length - 6);
        rest.CopyTo(file, 6);
        values.CopyTo(file, 6 + rest.Length);
        File.WriteAllBytes(Path.Combine(_place, name + ".sol"), file);
    }
}
