namespace Kestrune.Stage.Tests;

public sealed class SystemLibrariesTests
{
    [Fact]
    public void A_missing_library_is_named_with_the_package_that_brings_it()
    {
        Assert.Null(SystemLibraries.MissingBy(_ => true));
        var sentence = SystemLibraries.MissingBy(file => file != "libfontconfig.so.1")!;
        Assert.Contains("lacks libfontconfig.so.1;", sentence);
        Assert.Contains("'sudo apt install libfontconfig1'", sentence);
    }
}
