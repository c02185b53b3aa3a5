namespace Kestrune.Client.Messaging;

/// <summary>Reads a configuration for a bundle before it is packed, so that its author sees the errors.</summary>
[CheatClass("JSON")]
public static class JsonParserTests
{
    [CheatMethod]
    public static void ParseFeatureConfig(string json)
    {
        try
        {
            var config = LuckPopupConfigModel.FromJson(json) ?? throw new FormatException("it isn't JSON");
            Bg.Report($"Parsed LuckPopupConfigModel: {config.templateName}, {config.logic}");
        }
        catch (FormatException error)
        {
            Bg.ReportError($"Failed to parse LuckPopupConfigModel: {error.Message}");
        }
    }
}
