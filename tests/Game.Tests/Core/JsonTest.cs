/*
 * Tests the JSON reader, writer and formatter. Json.Read returns null for text that it can't
 * parse, whereas Json.ReadStrictly throws an error with the line number.
 */
namespace Studio.Game.Tests;

public class JsonTest
{
    /// <summary>
    /// A repeated key keeps its first position but takes the last value. An integer too large for a
    /// long becomes 0. The writer escapes non-ASCII characters, DEL and even half of a surrogate
    /// pair, but not the slash. A leading byte order mark is skipped.
    /// </summary>
    [Theory]
    [InlineData("""{"b":1,"a":[true,null,"x"],"c":{}}""", """{"b":1,"a":[true,null,"x"],"c":{}}""")]
    [InlineData("""{"a":1,"b":2,"a":3}""", """{"a":3,"b":2}""")]
    [InlineData(" [ 1 , -2.5 , 1e3 ] \r\n", "[1,-2.5,1000]")]
    [InlineData("[9223372036854775807,99999999999999999999]", "[9223372036854775807,0]")]
    [InlineData(""" "\u00e9\ud83c\udfb2\/\t\"" """, """
        "\u00e9\ud83c\udfb2/\t\""
        """)]
    [InlineData("\"é\u007f\\ud83c\"", """
        "\u00e9\u007f\ud83c"
        """)]
    [InlineData("\uFEFF{}", "{}")]
    public void Parsed_JSON_is_written_back_in_compact_form(string text, string expected) => Assert.Equal(expected, Json.Write(Json.Read(text)));

    [Theory]
    [InlineData(null)]
    [InlineData(" ")]
    [InlineData("<html>")]
    [InlineData("{\"a\":1")]
    [InlineData("{\"a\" 1}")]
    [InlineData("{a:1}")]
    [InlineData("[1,]")]
    [InlineData("[1] 2")]
    [InlineData("[1-2]")]
    [InlineData("[1.2.3]")]
    [InlineData("\"open")]
    [InlineData("\"\\u12")]
    [InlineData("\"\\x\"")]
    [InlineData("[truth]")]
    public void Invalid_JSON_is_parsed_as_null(string? text) => Assert.Null(Json.Read(text));

    /// <summary>
    /// A stack overflow can't be caught in .NET and would end the whole test run, so the reader has
    /// to limit its depth.
    /// </summary>
    [Fact]
    public void Extremely_deep_JSON_is_rejected_without_a_stack_overflow() =>
        Assert.Null(Json.Read(new string('[', 1_000_000)));

    [Fact]
    public void A_JSON_syntax_error_reports_its_line_number() =>
        Assert.Contains("line 3", Assert.Throws<FormatException>(() => Json.ReadStrictly("{\n\"a\": 1,\n}")).Message);

    [Fact]
    public void Integers_and_floating_point_numbers_keep_their_type()
    {
        // A fraction or an exponent makes a double, even for whole values: 1E2 is read as 100.0
        // and not as the long 100.
        var values = (List<object?>)Json.Read("[1,1.0,1E2]")!;
        Assert.Equal([1L, 1.0, 100.0], values);
    }

    [Fact]
    public void Enums_are_written_as_names_and_NaN_as_null() =>
        Assert.Equal(
            """{"Policy":"Error","Rate":0.5,"Ids":[1,2],"Bad":null}""",
            Json.Write(new Dictionary<string, object?> { ["Policy"] = LogLevel.Error, ["Rate"] = 0.5f, ["Ids"] = new[] { 1, 2 }, ["Bad"] = double.NaN }));

    [Fact]
    public void Formatting_JSON_adds_whitespace_only_outside_of_strings()
    {
        Assert.Equal("{\n    \"a\": [\n        1,\n        2\n    ]\n}", JsonHelper.FormatJson("""{"a":[1,2]}"""));
        // Brackets, colon and comma inside a string must stay as they are, and the escaped quote
        // must not end it. Trim removes just the outer quotes.
        Assert.Equal("""{[:,\"x""", JsonHelper.FormatJson("""
            "{[:,\"x"
            """).Trim('"'));
        // One closing brace too many would lead to a negative indentation.
        Assert.Throws<ArgumentException>(() => JsonHelper.FormatJson("{}}"));
    }
}
