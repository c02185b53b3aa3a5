namespace Kestrune.Client.Features.Framework;

/// <summary>A progress that a bar can show.</summary>
public interface IProgressRequester
{
    /// <summary>How far the progress is, from 0 to 1.</summary>
    float progression { get; }

    int balance { get; }

    int cap { get; }

    IBaseFeature baseFeature { get; }
}
