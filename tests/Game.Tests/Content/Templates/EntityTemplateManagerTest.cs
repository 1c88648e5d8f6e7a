/*
 * Checks how EntityTemplateManager finds templates, what it logs when it can't, how it creates
 * entity instances and how it replaces its content from an archive. The constructor loads three
 * small templates through TestLibrary, which also builds the index and the automatic tags. Most
 * lookups use this shared set, while some tests load their own or start with an empty manager. The
 * log is attached before loading, so errors during loading would show up in the tests that compare
 * it.
 */
namespace Studio.Game.Tests;

public sealed class EntityTemplateManagerTest : IDisposable
{
    private readonly GameApp _app = new();
    private readonly LogLines _log;
    private readonly EntityTemplateManager _templates;

    public EntityTemplateManagerTest()
    {
        _log = new LogLines(_app);
        // The ids aren't in numerical order, which lets the tests see that lists follow the order
        // of loading. The initial value of e_coins matters too: it earns the template the tag
        // ResourceWithIv, which isn't set here.
        _templates = TestLibrary.Load(
            ("e_xp", new EntityTemplate { EntityTemplateId = 97077, Tags = { EntityTag.Resource } }),
            ("e_base", new EntityTemplate { EntityTemplateId = 5, Tags = { EntityTag.Resource, EntityTag.Abstract } }),
            ("e_coins", new EntityTemplate
            {
                EntityTemplateId = 97070,
                Tags = { EntityTag.Resource, EntityTag.Iap },
                Components = new ComponentSet { Resource = new ResourceComponent { InitialValues = { new InitialValue() } } },
            }));
    }

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_template_is_found_by_id_name_and_tag()
    {
        // KnownETs.Gems is 97070, the id of the template named e_coins here.
        var coins = _templates.GetEntityTemplateById(KnownETs.Gems)!;
        Assert.Same(coins, _templates.GetEntityTemplateByNameThisIsExpensive("e_coins"));
        Assert.True(_templates.EntityTemplateExists("e_coins"));
        Assert.Equal("e_coins", _templates.GetEntityTemplateName(coins));
        // Without abstract templates, e_base (5) is left out. The remaining ids keep the order in
        // which they were loaded.
        Assert.Equal([97077, 97070], _templates.GetEntityTemplatesByTag(EntityTag.Resource, false).Select(t => t.EntityTemplateId));
        Assert.Equal([97077, 5, 97070], _templates.GetEntityTemplatesByTag(EntityTag.Resource, true).Select(t => t.EntityTemplateId));
        Assert.Equal([coins], _templates.GetEntityTemplatesByTag(EntityTag.ResourceWithIv, false));
        Assert.Empty(_templates.GetEntityTemplatesByTag(EntityTag.Lto, true));
        Assert.Empty(_log.Errors);
    }

    [Fact]
    public void Unknown_ids_and_names_return_no_template()
    {
        Assert.Null(_templates.GetEntityTemplateById(1));
        // Names must match exactly: neither the capital letter here nor the trailing space below
        // is tolerated.
        Assert.Null(_templates.GetEntityTemplateByNameThisIsExpensive("E_coins"));
        Assert.False(_templates.EntityTemplateExists("e_coins "));
        Assert.Equal("unknown", _templates.GetEntityTemplateName(1));
        Assert.Equal("NULL_ET", _templates.GetEntityTemplateName(null));
        // Only the failed lookup by id and the null template are logged. Unknown names, and asking
        // for the name of an unknown id, stay silent.
        Assert.Equal(["Failed to find entity template by id 1", "Called GetEntityTemplateName with null et, returning NULL_ET, index was set"], _log.Errors);
    }

    [Fact]
    public void Template_lookups_before_loading_return_nothing_and_log_errors()
    {
        // This manager has no index yet. Its lookups must return empty results instead of
        // throwing, and the four calls below log four errors in total.
        var empty = new EntityTemplateManager();
        Assert.Null(empty.GetEntityTemplateByNameThisIsExpensive("e_coins"));
        Assert.False(empty.EntityTemplateExists("e_coins"));
        Assert.Empty(empty.GetEntityTemplatesByTag(EntityTag.Resource, true));
        Assert.Equal("INDEX_UNSET", empty.GetEntityTemplateName(1));
        Assert.Equal(4, _log.Errors.Count());
    }

    [Fact]
    public void The_index_lists_templates_by_tag_and_a_clone_must_be_initialized_again()
    {
        var index = _templates.Index!;
        // Tags are listed in the order of their first use. ResourceWithIv comes last because it is
        // derived.
        Assert.Equal(["Resource", "Abstract", "Iap", "ResourceWithIv"], index.EntityTemplateByTag.Keys);
        Assert.Equal(97070, index.GetEntityTemplateId("e_coins"));
        var copy = index.Clone();
        // A clone doesn't have the lookup from name to id, so a known name gives NULL_ETID until
        // Init has built it from EntityIdToName.
        Assert.Equal(EntityTemplate.NULL_ETID, copy.GetEntityTemplateId("e_coins"));

        copy.EntityIdToName[7] = "e_coins";
        copy.Init();
        Assert.Equal(7, copy.GetEntityTemplateId("e_coins"));
    }

    [Fact]
    public void New_entity_instances_get_consecutive_ids_and_reference_their_template()
    {
        var player = Player.Create(DateTime.UtcNow, 1);
        long last = player.LastEntityId;
        var stage = new EntityTemplate { EntityTemplateId = 9, Components = new ComponentSet { WordStage = new WordStageComponent() } };
        var templates = TestLibrary.Load(("e_stage", stage));
        var first = templates.CreateEntityInstance(stage, player);
        var second = templates.CreateEntityInstance(stage, player);
        // The player holds the counter. If the last id was 10, the instances get 11 and 12, and
        // the player's counter ends at 12.
        Assert.Equal([last + 1, last + 2, last + 2], [first.InstanceId, second.InstanceId, player.LastEntityId]);
        Assert.Same(stage, first.EntityTemplate);
        // The template's WordStage component gives the instance persistent data of the same kind.
        Assert.NotNull(first.PersistentData.WordStage);
        // The clone has no reference to its template, so code that uses one can't rely on it.
        Assert.Null(first.Clone().EntityTemplate);
    }

    [Fact]
    public void Templates_are_read_from_an_archive_and_kept_if_the_next_archive_is_invalid()
    {
        string path = Path.GetTempFileName();
        try
        {
            TestLibrary.Create(("e_gems", new EntityTemplate { EntityTemplateId = 8, Tags = { EntityTag.Resource } })).ToArchive().Write(path);
            _templates.Open(path);
            Assert.Same(_templates.GetEntityTemplateById(8), _templates.GetEntityTemplateByNameThisIsExpensive("e_gems"));
            Assert.Single(_templates.GetEntityTemplatesByTag(EntityTag.Resource, true));
            // Opening an archive replaces the earlier templates instead of adding to them.
            Assert.Null(_templates.GetEntityTemplateById(KnownETs.Gems));

            // An archive without any entries can be written, but it has no content to load. Open
            // must throw before it discards the current templates, so id 8 is still found.
            new SolidFile().Write(path);
            Assert.Throws<InvalidDataException>(() => _templates.Open(path));
            Assert.NotNull(_templates.GetEntityTemplateById(8));
        }
        finally
        {
            // GetTempFileName creates the file, so it is deleted even if a check fails.
            File.Delete(path);
        }
    }
}
