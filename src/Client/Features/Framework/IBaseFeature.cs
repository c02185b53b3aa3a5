namespace Kestrune.Client.Features.Framework;

/// <summary>What a feature module asks of the program around it.</summary>
public interface IBaseFeature
{
    /// <summary>Counts in a text from one amount to another, framed by two others.</summary>
    void CountNumbers(Label text, long from, long to, float duration, string prefix, string suffix);
}
