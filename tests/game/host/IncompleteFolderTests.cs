/*
 * Checks how IncompleteFolder finds a missing file and what it advises when a native library can't
 * be loaded. FindMissing goes by the names in files.txt, so neither the number of files nor their
 * content matters. Describe tells a missing system library from one that belongs to the folder by
 * the text of the fault.
 */
using Engine;

namespace Tarvello.Tests;

public sealed class IncompleteFolderTests
{
    [Fact]
    public void AMissingFileIsNamedAndWhatSomebodyChangedOrAddedIsWelcome()
    {
        var folder = Directory.CreateDirectory(Path.Combine(DataFolder.Path, "content")).FullName;
        Directory.CreateDirectory(Path.Combine(folder, "texts"));
        File.WriteAllLines(Path.Combine(folder, "files.txt"), ["pictures.json", "texts/en.json"]);
        File.WriteAllText(Path.Combine(folder, "pictures.json"), "{}");
        // As many as were published, but not the same.
        File.WriteAllText(Path.Combine(folder, "texts", "nl.json"), "{}");
        Assert.Equal("texts/en.json", IncompleteFolder.FindMissing(folder));

        // The content differs from anything published, yet null is expected, because the listed
        // name is there now.
        File.WriteAllText(Path.Combine(folder, "texts", "en.json"), "{ \"NEW\": \"changed by hand\" }");
        Assert.Null(IncompleteFolder.FindMissing(folder));
    }

    /// <summary>As Linux says it.</summary>
    [Theory]
    [InlineData("libfontconfig.so.1: cannot open shared object file\nlibSkiaSharp.so: cannot open shared object file", "needs libfontconfig.so.1,")]
    [InlineData("/home/me/Tarvello/libSkiaSharp.so: cannot open shared object file", "Unpack everything")]
    public void WhatTheSystemLacksIsNotLookedForInTheFolder(string fault, string advice) =>
        Assert.Contains(advice, IncompleteFolder.Describe(new DllNotFoundException(fault)), StringComparison.Ordinal);
}
