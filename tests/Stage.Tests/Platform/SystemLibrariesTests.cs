/*
 * Feeds SystemLibraries.MissingBy made-up answers to whether a file exists, and expects null or a
 * sentence with the missing libraries and their packages.
 */
namespace Kestrune.Stage.Tests;

/// <summary>Tests what is said when the system lacks a library.</summary>
public sealed class SystemLibrariesTests
{
    [Fact]
    public void A_missing_library_is_named_with_the_package_that_brings_it()
    {
        Assert.Null(SystemLibraries.MissingBy(_ => true));
        // One version of a library that is present is enough, whichever others are lacking.
        Assert.Null(SystemLibraries.MissingBy(file => !file.Contains("libicuuc") || file == "libicuuc.so.72"));
        var sentence = SystemLibraries.MissingBy(file => file != "libfontconfig.so.1" && !file.Contains("libssl"))!;
        Assert.Contains("lacks libssl and libfontconfig;", sentence);
        Assert.Contains("'sudo apt install libssl3 libfontconfig1'", sentence);
    }
}
