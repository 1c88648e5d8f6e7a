/*
 * Checks how broken authored content is reported: which rule is named, on which line, and with
 * what text. Most tests write one or more faulty files into a ContentProject, run its Build and
 * compare the returned "file(line): rule: text" strings. The project's constructor already
 * supplies a valid e_resource_gems template with its id and English texts, and several cases
 * depend on these. The remaining tests call ContentTexts, WritingStyle or ContentProblem directly,
 * without a build.
 */
namespace Studio.Game.Tests;

public sealed class ContentMistakesTest : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for every test case, so each row of a theory
    /// starts with its own project and can't see files written by another.
    /// </summary>
    private readonly ContentProject _project = new();

    public void Dispose() => _project.Dispose();

    [Theory]
    [InlineData("{\n\"entityTemplateId\": \"e_x\",\n}", "x.json(3): Json: ")]
    [InlineData("[]", "x.json(1): Json: A template must be a JSON object")]
    [InlineData("{\n\"components\": {\n\"asset\": {},\n\"asset\": {} } }", "x.json(4): Json: Duplicate")]
    [InlineData("{ \"components\": {} }", "x.json(1): Name: ")]
    [InlineData("{\n\"entityTemplateId\": 97070 }", "x.json(2): Name: ")]
    [InlineData("{\n\"entityTemplateId\": \"gems\" }", "x.json(2): Name: ")]
    [InlineData("{\n\"entityTemplateId\": \"e_x\\ty\" }", "x.json(2): Name: ")]
    [InlineData("{\n\"entityTemplateId\": \"e_x\",\n\"e_resource_gems\": {} }", "x.json(3): UnknownName: e_resource_gems can't be a key")]
    [InlineData("{\n\n\"entityTemplateId\": \"e_resource_gems\" }", "x.json(3): DuplicateName: ")]
    [InlineData("{\n\"entityTemplateId\": \"e_x\",\n\"inherits\": \"e_gone\" }", "x.json(3): UnknownName: failed to map e_gone in e_x")]
    [InlineData("{\n\"entityTemplateId\": \"e_x\", \"tags\": [\"Resource\"] }", "x.json(2): UnknownName: ")]
    [InlineData("{\n\"entityTemplateId\": \"e_x\",\n\"inherits\": 5, \"components\": {} }", "x.json(3): Parent: ")]
    [InlineData("{\n\"entityTemplateId\": \"e_x\",\n\"inherits\": null, \"components\": {} }", "x.json(3): Parent: ")]
    [InlineData("{\n\"entityTemplateId\": \"e_x\",\n\"inherits\": \"e_x\" }", "x.json(3): ParentRing: The template inherits from itself: e_x > e_x")]
    [InlineData("{\n\"entityTemplateId\": \"e_x\" }", "x.json(1): Record: ")]
    public async Task An_invalid_template_file_is_reported_with_its_line(string text, string expected)
    {
        _project.Write("x.json", text);
        // Single also proves that one mistake doesn't cause follow-up errors. StartsWith leaves
        // the rest of the message free, such as the JSON parser's own wording.
        Assert.StartsWith(expected, Assert.Single(await _project.Build()));
        // A failed build must not even create the output folder.
        Assert.False(Directory.Exists(_project.Output));
    }

    [Theory]
    [InlineData("\"max_valu\": 5", "ResourceComponent has no field max_valu")]
    [InlineData("\"maxValue\": 5", "maxValue must be spelled max_value")]
    [InlineData("\"max_value\": \"5\"", "max_value must be a whole number or a template's name")]
    [InlineData("\"max_value\": 1.5", "max_value must be a whole number or a template's name")]
    [InlineData("\"initial_values\": { \"value\": 5 }", "initial_values must be a list")]
    [InlineData("\"custom_shop_items\": [\n\"e_resource_gems\"\n]", "custom_shop_items must be a list in which each item is a string, not a template's name")]
    [InlineData("\"storage\": \"Wallet\"", "storage must be one of UnknownStorageLocation, ")]
    public async Task A_field_that_does_not_match_the_schema_is_reported_with_its_line(string field, string expected)
    {
        _project.Add("e_x", $"\"tags\": [\"Resource\"],\n\"components\": {{\n\"resource\": {{\n{field} }} }}");
        Assert.StartsWith("e_x.json(6): Schema: " + expected, Assert.Single(await _project.Build()));
    }

    [Fact]
    public async Task Mutually_exclusive_fields_are_reported_even_if_one_is_inherited()
    {
        // Each of the two fields is valid alone; only the combination is refused.
        const string Both = "\"tags\": [\"DailyBonusSystem\"], \"components\": { \"daily_bonus\": { \"time_of_day\": {}, \"last_claim_cooldown\": {} } }";
        _project.Add("e_both", Both);
        Assert.Equal("e_both.json(3): Schema: last_claim_cooldown and time_of_day can't be used together", Assert.Single(await _project.Build()));

        _project.Add("e_both", Both.Replace(", \"last_claim_cooldown\": {}", ""));
        _project.Add("e_child", "\"inherits\":\n\"e_both\",\n\"components\": { \"daily_bonus\": { \"last_claim_cooldown\": {} } }");
        Assert.StartsWith("e_child.json(1): Record: e_child is not a valid template, including what it inherits: ", Assert.Single(await _project.Build()));
    }

    [Fact]
    public async Task Only_the_templates_that_form_an_inheritance_loop_are_reported()
    {
        // e_a leads into the loop between e_b and e_c but isn't part of it, so it must not be
        // reported. Each member of the loop gets its own error, whose path starts and ends with
        // that member.
        _project.Add("e_a", "\"inherits\": \"e_b\"").Add("e_b", "\"inherits\": \"e_c\"").Add("e_c", "\"inherits\": \"e_b\"");
        Assert.Equal(
            ["e_b.json(3): ParentRing: The template inherits from itself: e_b > e_c > e_b", "e_c.json(3): ParentRing: The template inherits from itself: e_c > e_b > e_c"],
            (await _project.Build()).Order());
    }

    [Theory]
    [InlineData("Lobby/e_x.JSON", "The file extension must be .json")]
    [InlineData("Texts/General.txt", "Texts must be in Texts/LANGUAGE/SHEET.txt")]
    [InlineData("Texts/en_US/General.txt", "Texts must be in Texts/LANGUAGE/SHEET.txt")]
    [InlineData("Lobby/General.Lobby.txt", "The texts of the sheet General belong in Texts/en-US")]
    public async Task A_misplaced_or_misnamed_file_is_reported(string file, string expected)
    {
        // The file is empty, which may cause further errors, so only the first one is compared.
        _project.Write(file, "");
        Assert.StartsWith($"{file}(1): File: {expected}", (await _project.Build())[0]);
    }

    [Theory]
    [InlineData("en-US/General.txt", "# A comment\n\nok=OK\nno text here", "General.txt(4): Text: ")]
    [InlineData("en-US/General.txt", "Some Key=A\nsome_key=B", "General.txt(2): DuplicateText: The sheet General already has the text some_key")]
    [InlineData("en-US/Generally.txt", "a=b", "Generally.txt(1): Sheet: There is no sheet Generally. ")]
    public async Task Errors_in_text_files_are_reported_with_their_lines(string file, string text, string expected)
    {
        _project.Write("Texts/" + file, text);
        // Path.Combine puts the platform's separator into the expected path, as the build's
        // relative paths have it.
        Assert.StartsWith(Path.Combine("Texts", Path.GetDirectoryName(file)!, expected), Assert.Single(await _project.Build()));
    }

    [Fact]
    public async Task Missing_extra_and_mismatched_translations_are_reported()
    {
        _project.Write("Texts/en-US/General.Lobby.txt", "hello=Hello {name}\nbye=Bye")
            .Write("Texts/fr/General.txt", "\nlost=Perdu\nhello=Bonjour {nom}")
            .Write("Texts/fr/Resources.txt", "e_resource_gems=Pièce");
        // Ordinal order makes the result independent of culture and of the order of reporting: "("
        // sorts before "/", so the error of the folder comes first.
        Assert.Equal(
            [
                "Texts/fr(1): MissingText: 2 of 4 texts aren't translated, so players see them in English: General.Lobby.txt: bye, Resources.txt: e_resource_gems_plural",
                "Texts/fr/General.txt(2): StrayText: The sheet General has no English text lost",
                "Texts/fr/General.txt(3): Placeholders: hello must have the same placeholders as the English text: Hello {name}",
            ],
            (await _project.Build()).Select(mistake => mistake.Replace('\\', '/')).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void The_German_Spanish_and_French_translations_are_complete()
    {
        string[] finished = ["de", "es", "fr"];
        // Reads the real texts of the game, not those of the test project, so this fails when an
        // English text is added without its translations.
        var texts = new ContentTexts(Path.Combine(_project.App.Assets.Root, "..", "content", "Texts"));
        // The last part of the path equals a locale only if the problem is reported for the
        // language's folder, as MissingText is. Problems within a text file have a file name there
        // and don't count here.
        Assert.DoesNotContain(texts.Problems, problem => finished.Contains(Path.GetFileName(problem.File)));
        // Without this check, a language that wasn't loaded at all would pass, since it would have
        // no problems either.
        Assert.Empty(finished.Except(texts.Locales.Select(set => set.Locale)));
    }

    /// <summary>
    /// FindMistake returns null for a correct text. U+202F is the narrow non-breaking space, which
    /// French needs between thousands and before marks such as "?", "!" and ":".
    /// </summary>
    [Theory]
    [InlineData("en-US", "Hi! Win 1,000 points: 50% more", true)]
    [InlineData("en-US", "Win 1000 points", false)]
    [InlineData("en-US", "Win 1.000 points", false)]
    [InlineData("de", "Wie geht’s? 1.000 Punkte", true)]
    [InlineData("de", "Wie geht's?", false)]
    [InlineData("es", "¡4.000 puntos! ¿Listo?", true)]
    [InlineData("es", "¡4000 puntos!", false)]
    [InlineData("es", "Listo!", false)]
    [InlineData("fr", "Prêt\u202F? «\u202FOui\u202F» à %APP_NAME%\u202F: {url}", true)]
    [InlineData("fr", "4\u202F000 points\u202F!", true)]
    [InlineData("fr", "4000 points", false)]
    public void Each_language_has_its_own_rules_for_numbers_and_punctuation(string locale, string text, bool isRight) =>
        Assert.Equal(isRight, WritingStyle.FindMistake(locale, text) is null);

    /// <summary>
    /// A tilde stands for U+202F in both arguments, to make it visible. The rows cover replacing a
    /// typed space, inserting a missing one, and treating "?!" as one unit. Tags, times, web
    /// addresses and the percent signs of %APP_NAME% must stay as they are, and a text that is
    /// already right must not change.
    /// </summary>
    [Theory]
    [InlineData("Prêt ?! Oui!", "Prêt~?! Oui~!")]
    [InlineData("{name} : « Gagne 4 000 points »", "{name}~: «~Gagne 4~000 points~»")]
    [InlineData("50% à %APP_NAME%; <color=#fff;>à 10:30</color> https://zomper.example/?a", "50~% à %APP_NAME%~; <color=#fff;>à 10:30</color> https://zomper.example/?a")]
    [InlineData("Déjà~! Oui~: 4~000", "Déjà~! Oui~: 4~000")]
    public void French_texts_get_narrow_non_breaking_spaces(string typed, string shown) =>
        Assert.Equal(shown.Replace('~', '\u202F'), WritingStyle.SetSpaces("fr", typed.Replace('~', '\u202F')));

    [Fact]
    public async Task All_errors_of_a_build_step_are_reported_at_once_in_the_standard_format()
    {
        // Three unrelated files are broken, two templates and one text file, so a build that
        // stopped at the first error would return fewer than three.
        _project.Write("a.json", "{").Write("b.json", "{").Write("Texts/en-US/General.txt", "?");
        Assert.Equal(3, (await _project.Build()).Length);
        Assert.Equal("/content/a.json(2): error CONTENT-Json: Mistake", new ContentProblem("/content/a.json", 2, "Json", "Mistake").ToString());
    }
}
