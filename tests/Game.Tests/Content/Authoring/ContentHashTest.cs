/*
 * Checks that the content hash is the MD5 of the joined MD5 hashes of the template texts, whatever
 * their file names and folders are. The project is compiled again for each hash.
 */
namespace Studio.Game.Tests;

public sealed class ContentHashTest : IDisposable
{
    private readonly ContentProject _project = new();

    public void Dispose() => _project.Dispose();

    [Fact]
    public async Task The_content_hash_depends_only_on_the_text_of_the_files()
    {
        _project.Add("e_b", "\"components\": {}");
        string gems = File.ReadAllText(Path.Combine(_project.Folder, "e_resource_gems.json"));
        string b = File.ReadAllText(Path.Combine(_project.Folder, "e_b.json"));
        string hash = await Hash();
        // The order of the templates matters to the hash: e_resource_gems comes before the new
        // e_b, so they aren't sorted by name.
        Assert.Equal(HashUtils.CreateMD5(HashUtils.CreateMD5(gems) + HashUtils.CreateMD5(b)), hash);

        File.Delete(Path.Combine(_project.Folder, "e_b.json"));
        _project.Write("Moved/a.json", b);
        Assert.Equal(hash, await Hash());

        // A space changes the hash although the JSON means the same.
        _project.Write("Moved/a.json", b + " ");
        Assert.NotEqual(hash, await Hash());
    }

    private async Task<string> Hash() => (await _project.Compile()).Index.ContentHash;
}
