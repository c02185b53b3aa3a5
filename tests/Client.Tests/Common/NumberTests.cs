/*
 * Checks the number formatters, which differ in where they start to abbreviate and in whether they
 * cut or round. Currency.Format and NumberFormat.Format each get a table of amount, currency code
 * and format, and the abbreviating extensions share one table so that their results can be
 * compared side by side. The last test covers capping, reading a number back and rounding
 * percentages.
 */
namespace Kestrune.Client.Tests;

/// <summary>How amounts of money and other numbers are written.</summary>
public sealed class NumberTests
{
    /// <summary>
    /// SHORT writes amounts in full below 10,000 and cuts instead of rounding: 12.75 gives "12.7",
    /// and 1,050,000 is 1.05M, cut to 1.0 and written "1M". PERCENTAGE loses both the sign and the
    /// fraction.
    /// </summary>
    [Theory]
    [InlineData(0, "", CurrencyFormat.SHORT, "0")]
    [InlineData(950, "", CurrencyFormat.SHORT, "950")]
    [InlineData(9999, "", CurrencyFormat.SHORT, "9999")]
    [InlineData(9999, "", CurrencyFormat.SHORT_GROUP, "9,999")]
    [InlineData(5000.5, "", CurrencyFormat.SHORT_GROUP, "5000.5")]
    [InlineData(12.75, "", CurrencyFormat.SHORT, "12.7")]
    [InlineData(12.05, "", CurrencyFormat.SHORT, "12")]
    [InlineData(10_000, "", CurrencyFormat.SHORT, "10K")]
    [InlineData(12_345, "", CurrencyFormat.SHORT, "12K")]
    [InlineData(999_999, "", CurrencyFormat.SHORT, "999.9K")]
    [InlineData(1_050_000, "", CurrencyFormat.SHORT, "1M")]
    [InlineData(1_234_567, "", CurrencyFormat.SHORT, "1.2M")]
    [InlineData(2_500_000_000, "", CurrencyFormat.SHORT, "2.5B")]
    [InlineData(1_500_000_000_000, "", CurrencyFormat.SHORT, "1.5T")]
    [InlineData(-12_345, "", CurrencyFormat.SHORT, "-12K")]
    [InlineData(1234.5, "", CurrencyFormat.LONG, "1,234.50")]
    [InlineData(1234, "", CurrencyFormat.LONG, "1,234")]
    [InlineData(1234, "", CurrencyFormat.LONG_1_DIGIT, "1,234.0")]
    [InlineData(1234.5, "", CurrencyFormat.LONG_2_DIGIT, "1,234.50")]
    [InlineData(4.99, "USD", CurrencyFormat.LONG_2_DIGIT, "$4.99")]
    [InlineData(-4.99, "EUR", CurrencyFormat.LONG_2_DIGIT, "-€4.99")]
    [InlineData(1234, "PTS-x", CurrencyFormat.LONG, "1,234 PTS")]
    [InlineData(-12.9, "", CurrencyFormat.PERCENTAGE, "12")]
    public void Amounts_of_money_are_written_in_each_format(
        double amount,
        string iso,
        CurrencyFormat format,
        string expected
    ) => Assert.Equal(expected, Currency.Format(amount, iso, format));

    /// <summary>
    /// LONG_NO_DECIMAL rounds, so 1234.5 becomes "1,235", while PERCENTAGE cuts 42.9 to "42". An
    /// unknown code such as XYZ is put in front of the amount as it stands.
    /// </summary>
    [Theory]
    [InlineData(1000, "", FormatType.SHORT, "1,000")]
    [InlineData(10_500, "", FormatType.SHORT_GROUP, "10K")]
    [InlineData(999_998, "", FormatType.SHORT, "999K")]
    [InlineData(999_999, "", FormatType.SHORT, "999.9K")]
    [InlineData(2_000_000_000_000, "", FormatType.SHORT, "2T")]
    [InlineData(-1500, "", FormatType.LONG_NO_DECIMAL, "-1,500")]
    [InlineData(1234.5, "", FormatType.LONG_NO_DECIMAL, "1,235")]
    [InlineData(1234, "EUR", FormatType.LONG_NO_DECIMAL, "€1,234")]
    [InlineData(1234, "XYZ", FormatType.LONG_NO_DECIMAL, "XYZ1,234")]
    [InlineData(-42.9, "", FormatType.PERCENTAGE, "42")]
    [InlineData(123_456_789, "", FormatType.LONG_NO_DECIMAL, "123,456,789")]
    public void Features_write_amounts_in_formats_of_their_own(
        double amount,
        string iso,
        FormatType format,
        string expected
    ) => Assert.Equal(expected, NumberFormat.Format(amount, iso, format));

    /// <summary>
    /// The first two forms cut and differ only below 10,000, where the first still writes the
    /// number in full. The third rounds, which is why 999,999 becomes "1,000K" there and not
    /// "999.9K".
    /// </summary>
    [Theory]
    [InlineData(0, "0", "0", "0")]
    [InlineData(9_999, "9,999", "9.9K", "9,999")]
    [InlineData(12_345, "12.3K", "12.3K", "12K")]
    [InlineData(250_000, "250K", "250K", "250K")]
    [InlineData(999_999, "999.9K", "999.9K", "1,000K")]
    [InlineData(1_234_567, "1.2M", "1.2M", "1.23M")]
    [InlineData(2_000_000, "2M", "2M", "2M")]
    public void Large_amounts_are_abbreviated_in_three_ways(int amount, string abbreviated, string raw, string compact)
    {
        Assert.Equal(abbreviated, ((long)amount).FormatAbbreviation());
        Assert.Equal(raw, ((long)amount).FormatAbbreviationRaw());
        Assert.Equal(compact, FormatUtilsExtension.FormatAmount(amount));
    }

    [Fact]
    public void Amounts_can_be_capped_read_and_rounded()
    {
        // The plus sign appears only above the cap; an amount equal to it is written as it is.
        Assert.Equal(("99+", "99"), (Currency.FormatNumber_Max(120, 99), Currency.FormatNumber_Max(99, 99)));
        Assert.Equal(1234, Currency.UnformatToLong("$1,234"));
        Assert.Throws<FormatException>(() => Currency.Unformat("none"));
        // Halves go to the even neighbour: 12.5 becomes 12 and 13.5 becomes 14.
        Assert.Equal(
            (12, 14),
            (FormatUtilsExtension.FormatRoundedPercentage(0.125), FormatUtilsExtension.FormatRoundedPercentage(0.135))
        );
        Assert.Equal("<sprite=3>1,234", FormatUtilsExtension.FormatBalanceWithCoinSprite(1234, 3, false, true));
    }
}
