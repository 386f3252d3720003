using OrrisKit.Tests;

namespace Tarvello.Tests;

public class TextsTests
{
    [Fact]
    public void EveryKeyInTheCodeHasAnEnglishText() => TextKeys.CheckCode("game");

    [Fact]
    public void EveryKeyInTheDataHasAnEnglishText() => TextKeys.CheckData("content/data");
}
