/*
 * Gives a BgLocalDataController a small set of settings, and a StateController some values to
 * keep, then reads both back. Each is added to a node of the Headless stage. The settings need
 * their order: reading before SetSettings throws, and AppVersion is set first because the
 * conditions are checked against it.
 */
using System.Text.Json.Nodes;

namespace Kestrune.Client.Tests;

/// <summary>Settings whose values depend on conditions, and services that keep what they are told.</summary>
public sealed class RemoteSettingsTests : IDisposable
{
    private readonly Headless _stage = new();

    public void Dispose() => _stage.Dispose();

    [Theory]
    [InlineData(1000, "B")]
    [InlineData(800, "C")]
    public void The_first_condition_that_holds_counts(int version, string value)
    {
        var settings = new Node("settings", _stage.Root).Add<BgLocalDataController>();
        Assert.Throws<InvalidOperationException>(() => settings.GetSetting("a", ""));
        settings.AppVersion = version;
        var told = 0;
        settings.OnRemoteSettingsLoaded += () => told++;
        // For a, the pairs are tried from the left. Version 1000 meets and|900 and gives B; 800
        // doesn't and falls through to the empty condition, which holds for everything, and gives
        // C. The ios pair holds in neither case.
        settings.SetSettings(
            JsonNode
                .Parse("""{"a": [["ios", "A"], ["and|900", "B"], ["", "C"]], "n": 5, "list": ["1", "x", 3]}""")!
                .AsObject()
        );
        Assert.Equal(value, settings.GetSetting("a", ""));
        Assert.Equal((5, 7), (settings.GetSettingAsInt("n", 0), settings.GetSettingAsInt("none", 7)));
        // Strings are read as numbers too, and x, which is none, becomes 0 instead of failing the
        // list.
        Assert.Equal([1, 0, 3], settings.GetSettingList<int>("list", null)!);
        Assert.Equal(1, told);
        Assert.Equal(("Portugal", "N/A"), (settings.GetCountryNameByCode("PT"), settings.GetCountryNameByCode("??")));
    }

    [Fact]
    public void Services_remember_what_they_were_told()
    {
        var state = new Node("state", _stage.Root).Add<StateController>();
        state.SaveSFX(0.999f);
        // 0.999 comes back as 0.99 and isn't rounded up to 1.
        Assert.Equal(0.99f, state.GetSFXSetting());
        // The result is the state before the call: false the first time, true from then on.
        Assert.Equal((false, true), (state.CheckAndSet("once"), state.CheckAndSet("once")));
        state.AddSystemNotificationsId(3, 7);
        state.AddSystemNotificationsId(3, 8);
        Assert.Equal([7, 8], state.GetSystemNotificationsIds(3));
        state.CalcDeviceIdAsync(null);
        Assert.Matches("^generated-[A-Za-z0-9]{26}$", state.GetDeviceId());
    }
}
