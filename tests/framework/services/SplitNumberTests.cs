/*
 * Checks the arithmetic of numbers that are kept as two parts, in the game's form and in the form
 * stored in Firestore. The tests compare results with ordinary numbers, look at the parts
 * themselves and convert between the two forms. Much of it concerns edge cases: division by zero,
 * null, overflow and fractions that differ only slightly.
 */
using OrrisKit.InventoryModule;

namespace OrrisKit.Tests;

public sealed class SplitNumberTests
{
    [Fact]
    public void WholeNumbersReckonAsUsualWhateverTheirParts()
    {
        for (var i = 0; i < 50; i++)
        {
            ObfuscatedInt seven = 7, minus = -7, two = 2, zero = 0, least = int.MinValue;
            // Some results differ from plain C#: 7 / 0 gives 0, and the least integer divided by
            // -1 stays itself instead of throwing. 7 * 1.9 is 13.3 and gives 13; a missing factor
            // counts as 0.
            Assert.Equal([7, -7, 9, 5, 14, 3, -3, 0, int.MinValue, 13, 0],
                new int[] { seven, minus, seven + two, seven - two, seven * two, seven / two, minus / two, seven / zero, least / (ObfuscatedInt)(-1),
                    seven * 1.9f, seven * (ObfuscatedFloat?)null });
            Assert.True(seven > two && minus < two && seven >= 7 && zero == null && seven != two);
            FirestoreObfuscatedInt stored = seven.ToObfuscatedInt();
            Assert.Equal((7, 7), (stored.Get(), (int)stored.ToObfuscatedInt()));
        }

        var kept = new ObfuscatedInt();
        kept.Set(7);
        var part = kept.Value1;
        kept.Set(7);
        // Setting the value that is already there must leave the parts alone.
        Assert.Equal(part, kept.Value1);
    }

    [Fact]
    public void FractionsMoveInSmallSteps()
    {
        ObfuscatedFloat half = 2.5f, other = 2.5f;
        Assert.Equal(2.5f, half.Get());
        // 1.2345 itself is 0.0005 away from 1.234 and would fail, so the last digit has to be
        // lost.
        Assert.Equal(1.234f, new ObfuscatedFloat().Copy() + (ObfuscatedFloat)1.2345f, 0.0002f);
        Assert.True(half <= other && half >= other && half.Equals(other) && half.AlmostEquals(other, 0.001f));
        Assert.Equal(0f, (half / (ObfuscatedFloat)0f).Get());
        Assert.Equal(2.5f, half.ToFirestoreFloat().Get());
    }

    [Theory]
    [InlineData(7, 3, 4)]
    [InlineData(-7, -3, -4)]
    [InlineData(0, 0, 0)]
    public void StoredWholeNumbersChangePartByPart(int value, int first, int second)
    {
        FirestoreObfuscatedInt number = value;
        Assert.Equal((first, second), (number.Val1, number.Val2));
        number.Add(1);
        number.Add(1);
        number.Sub(2);
        // For 7 the parts go from 3 and 4 to 2 and 5. The sum is still 7, but the changes did not
        // all land on one part.
        Assert.Equal((first - 1, second + 1), (number.Val1, number.Val2));
        number.Div(0);
        Assert.Equal(0, number.Get() + (number / number).Get());
    }

    [Fact]
    public void StoredFractionsHaveAZeroThatStaysOne()
    {
        FirestoreObfuscatedFloat one = 1.0001f;
        Assert.Equal((0.5f, 1f), (one.Val1, one.Get()));
        // Zero is shared by name, so adding to it must not change what the next reader gets.
        FirestoreObfuscatedFloat.Zero.Add(5);
        Assert.True(FirestoreObfuscatedFloat.Zero.AlmostEquals(0f, 0));
        Assert.True(FirestoreObfuscatedFloat.Zero <= 0.004f && !(FirestoreObfuscatedFloat.Zero >= 0.004f));
        var near = new FirestoreObfuscatedFloat { Val1 = 0.5f, Val2 = 0.5002f };
        // 1.0002 and 1 count as equal for >= and <=, while > still tells them apart. The
        // difference of 0.004 above is too large for that.
        Assert.True(near >= one && near <= one && near > one);
    }

    [Fact]
    public void ItemAmountsGoThereAndBack()
    {
        var stored = new[] { new ItemAmountModel { Id = 3, Amount = 2.5 } }.ToFirestoreItemAmounts();
        Assert.Equal((3, 2.5), (stored.ToItemAmounts()[0].Id, stored.ToItemAmounts()[0].Amount));
        Assert.Contains("$serverTime", DocumentFields.From(stored[0]).ToString());
    }
}
