/*
 * Checks how authored entity templates are combined when one names another as its parent, and
 * which component the compiler works out by itself. Each test adds JSON fragments to its own
 * ContentProject, compiles them once into a library, and finds templates again through the
 * library's index, which maps names to numeric ids. xUnit creates a new instance of the class for
 * each test, so no authored entity carries over from one test to the next.
 */
namespace Studio.Game.Tests;

public sealed class InheritanceTest : IDisposable
{
    private readonly ContentProject _project = new();

    public void Dispose() => _project.Dispose();

    [Fact]
    public async Task A_child_template_overrides_inherited_values_and_replaces_whole_lists()
    {
        // The child's file is read before those of its parents.
        _project.Add("e_a_child", """
            "inherits":
              "e_b_parent",
            "components": { "match_tuning": { "player_turn_time": 3, "bot_turn_times": [{ "time_seconds": 7 }] } }
            """);
        _project.Add("e_b_parent", """
            "inherits":
              "e_c_grandparent",
            "components": { "match_tuning": { "player_turn_time": 2, "mode_filter": "parent" } }
            """);
        _project.Add("e_c_grandparent", """
            "tags": ["MatchTuning"],
            "components": {
              "match_tuning": { "player_turn_time": 1, "mode_filter": "grandparent", "score_win_goal": 5, "bot_turn_times": [{ "time_seconds": 1 }, { "time_seconds": 2 }] },
              "asset": { "icon": { "path": "icons/gem" } }
            }
            """);

        var library = await _project.Compile();
        var child = library.EntityTemplates[library.Index.GetEntityTemplateId("e_a_child")];
        // Only the grandparent declares tags, so they have to come down through two levels.
        Assert.Equal([EntityTag.MatchTuning], child.Tags);
        Assert.Equal("icons/gem", child.Components.Asset.Icon.Path);
        var tuning = child.Components.MatchTuning;
        // player_turn_time is set at all three levels and the child's 3 wins. mode_filter is set
        // by the parent and the grandparent, and the nearer one wins. score_win_goal comes from
        // the grandparent alone.
        Assert.Equal((3, "parent", 5), (tuning.PlayerTurnTime, tuning.ModeFilter, tuning.ScoreWinGoal));
        // The grandparent lists the times 1 and 2, the child only 7. Appending the lists would
        // give three entries and merging them by position two, so a single entry proves
        // replacement.
        Assert.Equal(7, Assert.Single(tuning.BotTurnTimes).TimeSeconds);
        // The compiled template keeps the id of its direct parent, not that of the root of the
        // chain.
        Assert.Equal(library.Index.GetEntityTemplateId("e_b_parent"), child.Inherits);
    }

    [Fact]
    public async Task A_child_template_with_its_own_tags_does_not_inherit_the_abstract_tag()
    {
        _project.Add("e_base", "\"tags\": [\"Abstract\"], \"components\": { \"asset\": {} }");
        _project.Add("e_still_abstract", "\"inherits\":\n\"e_base\",\n\"tags\": [\"Abstract\"]");
        // An empty list still counts as having tags of its own, so Abstract is not taken over from
        // e_base.
        _project.Add("e_concrete", "\"inherits\":\n\"e_base\",\n\"tags\": []");

        var library = await _project.Compile();
        var abstracts = library.EntityTemplates.Values.Where(t => t.Abstract).Select(t => library.Index.EntityIdToName[t.EntityTemplateId]);
        // Sorted because the order in which the templates are enumerated is not part of what is
        // tested.
        Assert.Equal(["e_base", "e_still_abstract"], abstracts.Order());
    }

    [Fact]
    public async Task The_compiler_sets_the_derived_component_and_discards_authored_values()
    {
        _project.Write("WordLevels/Boards/tea.level", ContentLevelsTest.Board);
        // The authored derived values (is_abstract and a next level of 5) are bait: neither may
        // survive compilation.
        _project.Add("e_word_level_0002", "\"tags\": [\"WordLevel\"], \"components\": { \"word_level_reference\": { \"level_id\": 2, \"referenced_level_id\": \"tea\", \"stage_id\":\n\"e_word_stage_0002\",\n\"prev_level_id\":\n\"e_word_level_0001\"\n}, \"derived\": { \"is_abstract\": true, \"next_word_level_id\": 5 } }");
        _project.Add("e_word_level_0001", "\"components\": { \"word_level_reference\": { \"level_id\": 1, \"referenced_level_id\": \"tea\", \"stage_id\":\n\"e_word_stage_0001\",\n\"next_level_id\":\n\"e_word_level_0002\"\n} }");
        _project.Add("e_word_stage_0002", "\"tags\": [\"WordStage\"], \"components\": { \"word_stage\": { \"stage_id\": 2, \"prev_stage_id\":\n\"e_word_stage_0001\",\n\"word_levels\": [\n\"e_word_level_0002\"\n] } }");
        _project.Add("e_word_stage_0001", "\"tags\": [\"WordStage\"], \"components\": { \"word_stage\": { \"stage_id\": 1, \"next_stage_id\":\n\"e_word_stage_0002\",\n\"word_levels\": [\n\"e_word_level_0001\"\n] } }");
        _project.Add("e_xp", "\"tags\": [\"Resource\"], \"components\": { \"resource\": { \"initial_values\": [{ \"value\": 1 }] } }");
        _project.Write("Texts/en-US/Resources.More.txt", "e_xp=XP\ne_xp_plural=XP");

        var library = await _project.Compile();
        int Id(string name) => library.Index.GetEntityTemplateId(name);
        DerivedComponent Derived(string name) => library.EntityTemplates[Id(name)].Components.Derived;
        Assert.Equal(new DerivedComponent { WordLevelStageParent = Id("e_word_stage_0001"), NextWordLevelId = Id("e_word_level_0002") }, Derived("e_word_level_0001"));
        // The expected component leaves the next level and the abstract mark unset, so the
        // comparison fails if an authored value gets through.
        Assert.Equal(new DerivedComponent { WordLevelStageParent = Id("e_word_stage_0002"), PrevWordLevelId = Id("e_word_level_0001") }, Derived("e_word_level_0002"));
        Assert.Equal(new DerivedComponent { NextWordStageId = Id("e_word_stage_0002") }, Derived("e_word_stage_0001"));
        Assert.Equal(new DerivedComponent { PrevStageId = Id("e_word_stage_0001") }, Derived("e_word_stage_0002"));
        // e_xp is authored with the Resource tag only. The index still lists it under
        // ResourceWithIv, as a resource that has initial values.
        Assert.Equal([Id("e_xp")], library.Index.EntityTemplateByTag["ResourceWithIv"].EntityTemplateIds);
    }
}
