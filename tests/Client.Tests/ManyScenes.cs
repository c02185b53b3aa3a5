using System.Runtime.CompilerServices;

namespace Kestrune.Client.Tests;

/// <summary>A dozen clients share the images of this process: they don't paint them anew for each other.</summary>
internal static class ManyScenes
{
    [ModuleInitializer]
    internal static void MakeRoom() => ImageStore.Shared.LeastBudget = 1024 * 1024 * 1024;
}
