namespace Tarvello;

/// <summary>
/// One feature of the game: a folder, and a line in <see cref="Features"/>. Here it says what it takes part in; everything else
/// lies in its folder. Each call runs in a guard of its own, except those that install a save: a save is installed whole or not at all.
/// </summary>
/// <example>
/// A wall on which the player pins postcards of friends. Its server side is an <c>IFeature</c> of the same name.
/// <code>
/// internal sealed class PostcardsFeature : Feature
/// {
///     // Kinds of screens that only this feature opens are its own: any number that PopAbleType leaves free.
///     private const PopAbleType Wall = (PopAbleType)1100;
///
///     // What the server keeps comes with any answer; what a call gives is taken once, also when the answer comes days later.
///     public PostcardsFeature()
///     {
///         Carried.On&lt;PostcardsModel&gt;("postcards", static cards => Postcards.Refresh(cards));
///         OpenCalls.OnAnswer("users/postcards/send", static (answer, call) => Postcards.TakeThanks(answer));
///     }
///
///     // What only this device knows travels in the save: see Player, whose parts lie with their features. A new value there is
///     // left out of the save while it has nothing to say: [JsonProperty(DefaultValueHandling = DefaultValueHandling.Ignore)].
///     public override void Install(GameSave save) => Postcards.Install(save.Player.PinnedPostcards ??= []);
///
///     // Look.Page and MenuPlace take a text's key, Look.PillButton the finished text.
///     public override IEnumerable&lt;PopupToLoad&gt; Popups => [new(Wall, PostcardsPanel.Create)];
///     public override IEnumerable&lt;MenuPlace&gt; Places => [MenuPlace.To(Wall, 80, "Postcards", "POSTCARDS", "postcard")];
///     public override IEnumerable&lt;(PopAbleType, Func&lt;BadgeBehaviour&gt;)&gt; Badges => [(Wall, static () => new PostcardsBadge())];
/// }
/// </code>
/// Each screen needs a sample, such as <c>[Sample("postcards")] public static SceneObject Postcards() => SampleGame.Show(Wall);</c> in a class
/// of its folder. Pictures and tests of all screens look at samples only.
/// What it knows while the game runs lies in static fields of <see cref="PerGame{T}"/>, so that the next game begins without it.
/// Some names exist in the framework and in the game, such as EventManager, Item and Timer. <c>Usings.cs</c> says which one is meant.
/// </example>
internal abstract class Feature
{
    /// <summary>Takes what authors made for it, once, before any save is there.</summary>
    public virtual void Load(ScriptableObjectConfigsManager authored)
    {
    }

    /// <summary>Takes the content that travels in the save: at every install, and when this version of the game brings newer content.</summary>
    public virtual void Take(GameSave content)
    {
    }

    /// <summary>Takes the player's state out of a save.</summary>
    public virtual void Install(GameSave save)
    {
    }

    /// <summary>Brings its state into the save that is about to be written, or into the player's record there.</summary>
    public virtual void Keep(GameSave save)
    {
    }

    /// <summary>Ten times a second while the game is played.</summary>
    public virtual void Tick(double now)
    {
    }

    /// <summary>Its screens, made once when the game starts.</summary>
    public virtual IEnumerable<PopupToLoad> Popups => [];

    /// <summary>What it adds to the main screen for good.</summary>
    public virtual IEnumerable<TemplateToLoad> Parts => [];

    /// <summary>Who waits for the player on the string at the right of the world. Each template is the home of a <see cref="HangingThing"/>.</summary>
    public virtual IEnumerable<Template> Marks => [];

    /// <summary>What works for the player without him, as lines in the pendant at the left. Each template is the home of a <see cref="PendantLine"/>.</summary>
    public virtual IEnumerable<Template> Running => [];

    /// <summary>Its lines on the settings screen.</summary>
    public virtual IEnumerable<SceneObject> SettingLines() => [];

    /// <summary>Its marks on the menu's buttons: what waits behind which screen's.</summary>
    public virtual IEnumerable<(PopAbleType Screen, Func<BadgeBehaviour> Badge)> Badges => [];

    /// <summary>Its ways in from the menu's cabinet.</summary>
    public virtual IEnumerable<MenuPlace> Places => [];

    /// <summary>Its tabs on the player's own screen.</summary>
    public virtual IEnumerable<CharacterTab> CharacterTabs => [];

    /// <summary>Its panels on the shop's tabs.</summary>
    public virtual IEnumerable<ShopTab> ShopTabs => [];

    /// <summary>Values that remote configuration may replace.</summary>
    public virtual IEnumerable<KeyValuePair<string, object>> RemoteDefaults => [];

    /// <summary>Work that is due now and then, whatever the clock does: also after it was set back, or the work would wait until it has caught up.</summary>
    protected struct Beat(double seconds)
    {
        private double _last;

        public bool IsDue(double now)
        {
            if (Math.Abs(now - _last) < seconds)
                return false;
            _last = now;
            return true;
        }
    }
}
