/*
 * Checks when EntityTemplateManager compiles authored files again and when it uses its cache in
 * the same folder. Load passes a compile function that counts its calls, so each expected number
 * is the total of compilations so far. The file times are set explicitly, a minute before or after
 * now, to make the source clearly older or newer than the cache.
 */
namespace Studio.Game.Tests;

public sealed class AuthoredContentTest : IDisposable
{
    private readonly GameApp _app = new();
    private int _compiled;

    public void Dispose() => _app.Dispose();

    [Fact]
    public async Task Authored_content_is_recompiled_only_if_it_changed_or_the_cache_is_unusable()
    {
        string file = Path.Combine(_app.DataFolder, "e_gems.json");
        File.WriteAllText(file, "{}");
        File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddMinutes(-1));
        Assert.Equal(1, await Load());
        // The total stays at 1, because this load is served from the cache.
        Assert.Equal(1, await Load());
        Assert.Equal(2, await Load(ignoreCache: true));

        File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddMinutes(1));
        Assert.Equal(3, await Load());

        // The source is made older than the cache again, so only the damage can cause the next
        // compilation.
        File.SetLastWriteTimeUtc(file, DateTime.UtcNow.AddMinutes(-1));
        File.WriteAllText(Path.Combine(_app.DataFolder, ".CachedContentLib"), "damaged");
        Assert.Equal(4, await Load());
        // If the compiler returns nothing and the cache is ignored, loading reports failure.
        Assert.False(await new EntityTemplateManager { IgnoreEditorCache = true }.LoadFromCachedEditorContent(_app.DataFolder, _ => Task.FromResult<ContentSet?>(null)));
    }

    private async Task<int> Load(bool ignoreCache = false)
    {
        // A new manager each time has no templates in memory and depends on the cache or the
        // compiler.
        var templates = new EntityTemplateManager { IgnoreEditorCache = ignoreCache };
        Assert.True(await templates.LoadFromCachedEditorContent(_app.DataFolder, _ =>
        {
            _compiled++;
            return Task.FromResult<ContentSet?>(TestLibrary.Create(("e_gems", new EntityTemplate { EntityTemplateId = 8 })));
        }));
        Assert.True(templates.EntityTemplateExists("e_gems"));
        return _compiled;
    }
}
