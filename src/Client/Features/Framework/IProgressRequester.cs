namespace Kestrune.Client.Features.Framework;

/// <summary>Something that has come a part of its way.</summary>
public interface IProgressRequester
{
    /// <summary>From 0 to 1.</summary>
    float progression { get; }

    int balance { get; }

    int cap { get; }

    IBaseFeature baseFeature { get; }
}
