using System.Text.RegularExpressions;
using System.Xml.Linq;
using Kestrune.Content;

namespace Kestrune.Client.Tests;

/// <summary>Checks that the sounds named in the code of features exist, since nobody would notice a missing one.</summary>
public sealed partial class SoundNameTests
{
    /// <summary>The beginning of the names of sounds that all features share. Code leaves it out.</summary>
    private const string Shared = "feature-";

    [Fact]
    public void Every_sound_that_the_code_of_a_feature_names_is_there()
    {
        var known = Directory
            .EnumerateFiles(ContentFolder.Path, "*.xml", SearchOption.AllDirectories)
            .SelectMany(file =>
                XElement
                    .Load(file)
                    .DescendantsAndSelf("sounds")
                    .Elements("sound")
                    .SelectMany(sound => ((string)sound.Attribute("name")!).Split(' '))
                    .SelectMany(name =>
                        (string[])
                            [
                                $"{Path.GetFileName(Path.GetDirectoryName(file))}-{name}",
                                name.Replace(Shared, "").Replace('-', ' '),
                            ]
                    )
            )
            .ToHashSet();
        var missing = Directory
            .EnumerateFiles(Path.Combine(Repository.Root, "src/Client/Features"), "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => SoundInCode().Matches(File.ReadAllText(file)))
            .Select(match => match.Groups[1].Value)
            .Where(name => !known.Contains(name));

        Assert.Equal([], missing.Distinct());
    }

    [GeneratedRegex("""(?:PlaySound\(| SOUND_\w+ = |string sound => )"([^"{]+)"(?! *\+)""")]
    private static partial Regex SoundInCode();
}
