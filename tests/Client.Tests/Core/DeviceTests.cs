/*
 * Checks how the client gets its two device ids and how stored values outlive a restart. The ids
 * and named values go through the models of a running ClientStage. The tests of Preferences use
 * temporary files and open the same file with a second instance, which plays the part of the next
 * start; those that save wait for the task from Save before they read. Their last step removes the
 * folder or file, so a test that fails leaves it behind.
 */
namespace Kestrune.Client.Tests;

/// <summary>The device's ids, and the values that the client keeps on disk.</summary>
public sealed class DeviceTests : IDisposable
{
    private const string Advertiser = "0123abcd-1111-2222-3333-444455556666";
    private const string Zeros = "00000000-0000-0000-0000-000000000000";

    private readonly ClientStage _client = new();

    public void Dispose() => _client.Dispose();

    /// <summary>
    /// A stored id is kept. Without one, the first 20 characters of the advertiser's id are taken,
    /// and without that a new id is made of "b_" and 18 characters. An id of zeros counts as none
    /// in either place, which is why the second case asks for a digit other than 0 in the first
    /// block of the second id.
    /// </summary>
    [Theory]
    [InlineData("", "", "^b_[A-Za-z0-9]{18}$", "^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$")]
    [InlineData("", Zeros, "^b_[A-Za-z0-9]{18}$", "^[1-9a-f]|^0[0-9a-f]*[1-9a-f]")]
    [InlineData("", Advertiser, "^0123abcd-1111-2222-3$", $"^{Advertiser}$")]
    [InlineData("known-device", Advertiser, "^known-device$", $"^{Advertiser}$")]
    [InlineData(Zeros, Advertiser, "^0123abcd-1111-2222-3$", $"^{Advertiser}$")]
    public void A_device_gets_its_ids_once(string stored, string advertiser, string id, string id2)
    {
        Bg.M.localData.SaveString(Property.DeviceID, stored);
        Bg.M.localData.SaveString(Property.AdvertiserID, advertiser);
        Bg.C.device.Init();
        var (first, second) = (Bg.M.device.deviceId, Bg.M.device.deviceId_v2);
        Assert.Matches(id, first);
        Assert.Matches(id2, second);

        // The first Init has settled both ids. An advertiser's id that changes later must not make
        // this a different device.
        Bg.M.localData.SaveString(Property.AdvertiserID, "another-one-that-came-later");
        Bg.C.device.Init();
        Assert.Equal((first, second), (Bg.M.device.deviceId, Bg.M.device.deviceId_v2));
    }

    [Fact]
    public void Values_are_kept_under_the_names_of_this_client()
    {
        var data = Bg.M.localData;
        data.SaveInt("count", 5);
        data.SaveBool(Property.Sfx, true);
        // The number 5 was saved under this name, and LoadBool reads it as true.
        Assert.True(data.LoadBool("count"));
        // HasKey looks for exactly the given name, while HasProperty finds the value that is
        // stored with the prefix "kestrunebg_" before it.
        Assert.Equal(
            (false, true, true),
            (data.HasKey("fxSound"), data.HasProperty("fxSound"), data.HasKey("kestrunebg_fxSound"))
        );

        // Text that isn't JSON makes LoadObject return the fallback it was given instead of
        // throwing.
        data.SaveString("record", "{no json");
        Assert.Equal([7], data.LoadObject("record", new List<int> { 7 })!);
        data.SaveObject("record", new List<int> { 1, 2 });
        Assert.Equal([1, 2], data.LoadObject<List<int>>("record")!);

        // The stored text must not show the address, and letters beyond ASCII must survive the way
        // there and back.
        data.SaveEncryptedObject("user", new List<string> { "ann@example.org", "Ἄννα" });
        Assert.DoesNotContain("example", data.LoadString("user"));
        Assert.Equal(["ann@example.org", "Ἄννα"], data.LoadEncryptedObject<List<string>>("user")!);
        data.SaveEncryptedObject<List<string>>("user", null);
        Assert.Null(data.LoadEncryptedObject<List<string>>("user"));
    }

    [Fact]
    public void A_disk_that_takes_nothing_ends_nothing_and_is_tried_again()
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        var file = Path.Combine(folder, "preferences.json");
        // A folder with this name stands in the way of the new file that saving writes, so the
        // save that the pause sets off fails.
        var obstacle = Directory.CreateDirectory(file + ".new");
        var preferences = new Preferences(file);
        _client.Stage.Scene.SetSingle(preferences);
        preferences.Set("a", 1);
        _client.Stage.Scene.Pause(true);
        _client.Stage.Scene.Pause(false);
        // The failed save must mark the value as unsaved again. The wait ends as soon as it does,
        // or after 5000 milliseconds.
        SpinWait.SpinUntil(() => preferences.HasChanges, 5000);
        Assert.False(File.Exists(file));

        // With the obstacle gone, the same instance must still write the value that it couldn't
        // save before.
        obstacle.Delete();
        _client.Stage.Run(31);
        preferences.Save().Wait();
        Assert.Equal(1, new Preferences(file).GetInt("a"));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The file is empty, cut off in the middle or has null for the value; in each case the reader
    /// gets the fallback and no exception.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"a\":")]
    [InlineData("{\"a\":null}")]
    public void Damaged_values_are_as_good_as_none(string content)
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        var file = Path.Combine(folder, "preferences.json");
        File.WriteAllText(file, content);
        Assert.Equal("none", new Preferences(file).GetText("a", "none"));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Saving also leaves a copy, from which a new instance must restore the value. The text "null"
    /// is valid JSON without any values, whereas the null argument stands for a file that is
    /// missing altogether.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("{\"a\":")]
    [InlineData("null")]
    [InlineData(null)]
    public void A_copy_takes_the_place_of_values_that_were_damaged(string? content)
    {
        var folder = Directory.CreateTempSubdirectory("kestrune").FullName;
        var file = Path.Combine(folder, "preferences.json");
        var preferences = new Preferences(file);
        preferences.Set("a", "kept");
        preferences.Save().Wait();
        File.Delete(file);
        if (content != null)
            File.WriteAllText(file, content);
        Assert.Equal("kept", new Preferences(file).GetText("a"));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Where_no_cache_can_be_written_another_one_is_used()
    {
        var root = Directory.CreateTempSubdirectory("kestrune").FullName;
        // A plain file takes the name of the cache folder, so Folders has to choose another place.
        // Writing a file there shows that the place exists and can be used.
        File.WriteAllText(Path.Combine(root, "cache"), "no folder");
        var folders = new Folders("kestrune", root);
        File.WriteAllText(Path.Combine(folders.Cache, "a"), "");
        Assert.NotEqual(Path.Combine(root, "cache"), folders.Cache);
        Directory.Delete(folders.Cache, recursive: true);
        Directory.Delete(root, recursive: true);
    }

    [Fact]
    public void What_changed_is_on_the_disk_soon()
    {
        var file = Path.GetTempFileName();
        // GetTempFileName creates an empty file. It is deleted so that Preferences begins without
        // one.
        File.Delete(file);
        using var stage = new Headless();
        var preferences = new Preferences(file);
        stage.Scene.SetSingle(preferences);
        _ = new LocalDataModel();
        preferences.Set("a", 1);
        stage.Run(1);
        preferences.Save().Wait();
        Assert.Equal(1, new Preferences(file).GetInt("a"));
        File.Delete(file);
    }
}
