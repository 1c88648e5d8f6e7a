/*
 * Checks how templates get their numeric ids, either from the table ids.txt of the project or from
 * the id service. Ids must stay unique and keep their meaning, so most tests try to add, reuse or
 * damage one and then compare the table or the error message. The tests of the table go through a
 * ContentProject, those of the service call EntityTemplatePreprocessor with a fake web.
 */
using System.Net;

namespace Studio.Game.Tests;

public sealed class ContentIdsTest : IDisposable
{
    private readonly ContentProject _project = new();

    public void Dispose() => _project.Dispose();

    [Fact]
    public async Task A_new_template_gets_the_next_id_and_ids_are_never_reused()
    {
        _project.Write("ids.txt", "e_resource_gems\t97070\ne_gone\t97080");
        _project.Add("e_new", "\"components\": {}");
        Assert.Empty(await _project.Build());
        Assert.Contains("e_new", _project.Told[0]);
        // The new id is one above the highest in the table, 97080, although no template uses
        // e_gone any more. The last line holds the number of names, which reveals lines added or
        // removed by hand.
        Assert.Equal("e_resource_gems\t97070\ne_gone\t97080\ne_new\t97081\n# 3 names\n", _project.Ids);

        File.Delete(Path.Combine(_project.Folder, "e_new.json"));
        _project.Add("e_newer", "\"components\": {}");
        // The deleted e_new keeps its line and its id 97081, so the next template gets 97082.
        Assert.Equal(97082, (await _project.Compile()).Index.GetEntityTemplateId("e_newer"));
        Assert.Contains("e_new\t97081\n", _project.Ids);
    }

    [Fact]
    public async Task New_ids_are_saved_only_by_a_successful_build_that_is_allowed_to_add_them()
    {
        string before = _project.Ids;
        _project.Add("e_new", "\"components\": {}");
        // With a closed table, a new name is an error instead of a new line.
        Assert.StartsWith("ids.txt(1): NewName: e_new ", Assert.Single(await _project.Build(isTableClosed: true)));

        _project.Add("e_broken", "\"components\": { \"resource\": {} }");
        Assert.NotEmpty(await _project.Build());
        // e_new itself is valid, but it must not get an id from a build that fails because of
        // another template.
        Assert.Equal(before, _project.Ids);
    }

    [Theory]
    [InlineData("e_a\t5\ne_b\t5", "ids.txt(2): Ids: e_a already has the id 5")]
    [InlineData("e_a\t5\n\ne_a\t6", "ids.txt(2): Ids: Each line must contain a name, a tab and an id", "ids.txt(3): Ids: e_a already has the id 5")]
    [InlineData("e_a\t5\n# 2 names", "ids.txt(2): Ids: There are 1 names, which doesn't match the last line, so somebody added or removed a line by hand. Restore the file from the repository")]
    [InlineData("e_a\t-5", "ids.txt(1): Ids: Each line must contain a name, a tab and an id")]
    public async Task A_damaged_id_table_is_rejected_and_left_unchanged(string table, params string[] expected)
    {
        _project.Write("ids.txt", table);
        Assert.Equal(expected, await _project.Build());
        Assert.Equal(table, _project.Ids);
    }

    [Fact]
    public async Task The_ids_of_all_templates_are_fetched_in_one_request()
    {
        // The answer is read leniently: Windows line ends, blank lines and spaces around a number
        // are accepted, and a name that wasn't requested is returned as well.
        var web = new FakeWeb(_ => new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent("e_b\t7\r\n\ne_a\t 6\ne_other\t8") });
        ServiceLocator.Requests = new HttpRequestManager(web);
        Assert.Equal(new Dictionary<string, int> { ["e_b"] = 7, ["e_a"] = 6, ["e_other"] = 8 }, await EntityTemplatePreprocessor.MapContentIds(["e_a", "e_b"]));
        Assert.StartsWith("POST https://content-ids.localhost/?Action=MapContentIds&ProductId=40&", Assert.Single(web.Requests));
        Assert.EndsWith(" application/json e_a\ne_b\n", web.Requests[0]);
    }

    /// <summary>
    /// The rows cover a third column, an id that isn't a number, a requested name without an
    /// answer, and an id given to two names.
    /// </summary>
    [Theory]
    [InlineData("e_a\t6\t7", "Got invalid record set back e_a\t6\t7")]
    [InlineData("e_a\tsix ", "Got invalid record set back e_a\tsix")]
    [InlineData("e_other\t6", "failed to map e_a")]
    [InlineData("e_a\t6\ne_b\t6", "Encountered duplicate id 6 on et named e_b")]
    public async Task The_build_fails_unless_the_id_service_returns_a_valid_id_for_each_template(string answer, string expected)
    {
        ServiceLocator.Requests = new HttpRequestManager(new FakeWeb(_ => new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(answer) }));
        RawEntityTemplate[] templates = [.. new[] { "e_a", "e_b" }.Select(name =>
        {
            _project.Add(name, "\"components\": {}");
            return RawEntityTemplate.Load(Path.Combine(_project.Folder, name + ".json"))!;
        })];
        var failure = await Assert.ThrowsAnyAsync<Exception>(() => EntityTemplatePreprocessor.PreprocessEntityTemplates(templates));
        Assert.Equal(expected, failure.Message);
    }

    [Fact]
    public void Every_id_used_in_the_code_is_in_the_id_table_of_the_project()
    {
        string table = Path.Combine(CompiledContent.Folder, "..", "content", "ids.txt");
        var ids = new ContentIdTable(table).Ids.Values.ToHashSet();
        // The cast and GetRawConstantValue throw unless the fields are int constants, so KnownETs
        // can't have public fields of another kind.
        Assert.DoesNotContain(typeof(KnownETs).GetFields().Select(field => (int)field.GetRawConstantValue()!), id => !ids.Contains(id));
    }
}
