namespace Studio.Game.Tests;

public class JsonTest
{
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
    public void What_is_read_is_written_again(string text, string expected) => Assert.Equal(expected, Json.Write(Json.Read(text)));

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
    public void What_is_no_JSON_gives_nothing(string? text) => Assert.Null(Json.Read(text));

    [Fact]
    public void Endless_nesting_is_refused_before_the_stack_ends() =>
        Assert.Null(Json.Read(new string('[', 1_000_000)));

    [Fact]
    public void A_mistake_names_its_line() =>
        Assert.Contains("line 3", Assert.Throws<FormatException>(() => Json.ReadStrictly("{\n\"a\": 1,\n}")).Message);

    [Fact]
    public void Numbers_keep_their_kind()
    {
        var values = (List<object?>)Json.Read("[1,1.0,1E2]")!;
        Assert.Equal([1L, 1.0, 100.0], values);
    }

    [Fact]
    public void Values_of_the_games_own_are_written_as_services_read_them() =>
        Assert.Equal(
            """{"Policy":"Error","Rate":0.5,"Ids":[1,2],"Bad":null}""",
            Json.Write(new Dictionary<string, object?> { ["Policy"] = LogLevel.Error, ["Rate"] = 0.5f, ["Ids"] = new[] { 1, 2 }, ["Bad"] = double.NaN }));

    [Fact]
    public void Formatting_adds_lines_and_spaces_outside_of_texts_only()
    {
        Assert.Equal("{\n    \"a\": [\n        1,\n        2\n    ]\n}", JsonHelper.FormatJson("""{"a":[1,2]}"""));
        Assert.Equal("""{[:,\"x""", JsonHelper.FormatJson("""
            "{[:,\"x"
            """).Trim('"'));
        Assert.Throws<ArgumentException>(() => JsonHelper.FormatJson("{}}"));
    }
}
