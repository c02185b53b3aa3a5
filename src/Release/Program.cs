/*
 * Makes the releases named by the arguments, or all without any; one unknown name ends it before
 * anything is made.
 */
using Kestrune.Release;

var all = SystemRelease.Systems.Keys;
var unknown = args.Except(all).ToArray();
if (unknown.Length > 0)
{
    Console.Error.WriteLine(
        $"There is no release for {string.Join(", ", unknown)}, only for {string.Join(", ", all)}."
    );
    return 2;
}
foreach (var system in args.Length > 0 ? args : all)
    Console.WriteLine($"Made {new SystemRelease(system).Make()}");
return 0;
