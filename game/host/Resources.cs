/*
 * Looks up pictures and templates by number and builds item icons and guild emblems. Most Load
 * methods go through a UniversalCache whose loader writes the id into a path and asks
 * ResourceLoader for it; Find is the other end and turns such a path into a picture name, a
 * template or an event definition. Research icons take another way: they come straight from the
 * GraphicsStore, so InitializeSprites has to run before the first of them is wanted. CreateIcon
 * and CreateEmblem keep their template in a static field and call it anew for each object.
 */
using Tarvello.Scriptables;

namespace Tarvello;

/// <summary>
/// The pictures and templates that are looked up by id. Pictures are named in content/pictures.json by their kind and id, such
/// as "research 12"; the templates belong to the features and stand in <see cref="Screens"/>.
/// </summary>
public static class Resources
{
    /// <summary>
    /// The slash at the end belongs to it: Find cuts off exactly this length, and the rest must
    /// begin with the picture's kind.
    /// </summary>
    private const string Sprites = "sprites/";

    private static readonly UniversalCache<string> ResearchIconsCache = new(25, LoadResearchIcon, "Research icons cache");
    private static readonly UniversalCache<string> ShopProductsCache = new(20, Loader<string>("sprites/shop/{0}"), "Shop products cache");
    private static readonly UniversalCache<Template> SpecialOffersCache = new(1, Loader<Template>("templates/specialoffers/{0}"), "Special fffers cache");
    private static readonly UniversalCache<Template> SpecialOfferBadgesCache = new(1, Loader<Template>("templates/specialoffericons/{0}"), "Special offers badge cache");
    /// <summary>
    /// Banner 3 becomes "sprites/events/3", which Find answers with the name "events 3". A sprite
    /// cache therefore holds names, not image data.
    /// </summary>
    private static readonly UniversalCache<string> EventBannersCache = new(3, Loader<string>("sprites/events/{0}"), "Event banners cache");
    private static readonly UniversalCache<Template> EventCollectElementsCache = new(5, Loader<Template>("templates/events/collecting/{0}"), "Event collect MineralElements");
    private static readonly UniversalCache<Template> EventDescriptionCache = new(1, Loader<Template>("templates/events/descriptions/{0}"), "Event descriptions");
    private static readonly UniversalCache<EventDefinition> EventDefinitionsCache = new(5, Loader<EventDefinition>("templates/newEvents/{0}"), "Event Components");

    private static GraphicsStore? _graphicsDataBase;
    /// <summary>
    /// Stays null when the load fails, so the next CreateIcon tries again; once found, the template
    /// is kept.
    /// </summary>
    private static Template? _cachedtemIconTemplate;
    private static Template? _cachedGuildEmblemTemplate;

    public static GraphicsStore? GraphicsDataBase
    {
        get
        {
            // Only logs, and does so at each read while the store is missing. The caller still
            // gets null and has to cope with it.
            if (_graphicsDataBase == null)
                Log.Exception("Graphics Database is null or undefined");
            return _graphicsDataBase;
        }
    }

    /// <summary>
    /// StartScene.Create calls this before it registers any scene. A later call replaces the store
    /// for the reads that follow.
    /// </summary>
    public static void InitializeSprites(GraphicsStore data) => _graphicsDataBase = data;

    public static void LoadResearchSprite(int id, Action<string?> onLoad, Component requester) => ResearchIconsCache.Load(id, onLoad, requester);

    public static void LoadShopProductImage(int shopProductId, Action<string?> action, Component requester) => ShopProductsCache.Load(shopProductId, action, requester);

    public static void LoadSpecialOfferTemplate(int id, Action<Template?> onLoad, Component requester) => SpecialOffersCache.Load(id, onLoad, requester);

    public static void LoadSpecialOfferBadgeTemplate(int id, Action<Template?> onTemplateLoaded, Component requester) => SpecialOfferBadgesCache.Load(id, onTemplateLoaded, requester);

    public static void LoadEventBanner(int graphicId, Action<string?> onLoad, Component requester) => EventBannersCache.Load(graphicId, onLoad, requester);

    public static void LoadEventCollectElement(int graphicId, Action<Template?> onLoad, Component requester) => EventCollectElementsCache.Load(graphicId, onLoad, requester);

    public static void LoadEventDescription(int graphicId, Action<Template?> onLoad, Component requester) => EventDescriptionCache.Load(graphicId, onLoad, requester);

    public static void LoadEventDefinition(int eventId, Action<EventDefinition?> onLoad, Component requester) => EventDefinitionsCache.Load(eventId, onLoad, requester);

    /// <summary>
    /// The cast puts the number into the path; without it the enum's name would stand there and no
    /// numbered picture would match.
    /// </summary>
    public static string? LoadAgeSprite(AgeType type) => ResourceLoader.Load<string>($"sprites/ages/{(int)type}");

    /// <summary>
    /// Returns null, after logging, when the template can't be loaded or its object has no
    /// ItemIcon. With doNotSetPositions the caller has to give size and place itself.
    /// </summary>
    public static ItemIcon? CreateIcon(SceneObject parent, bool doNotSetPositions)
    {
        _cachedtemIconTemplate ??= ResourceLoader.Load<Template>("templates/itemicon");
        if (_cachedtemIconTemplate is not { } template)
        {
            Log.Warning("Cannot load item icon");
            Log.Error("Cannot instantiate item icon because template is null");
            return null;
        }

        if (Create<ItemIcon>(template, parent) is not { } icon)
        {
            Log.Error("Cannot instantiate item icon spawned object is null");
            return null;
        }

        if (!doNotSetPositions)
        {
            // The parent's width serves for both sides, so the icon is square whatever the height:
            // a parent of 80 by 60 gets an icon of 80 by 80. The parent must have its size by now.
            var width = parent.Box.ActualSize.X;
            icon.SceneObject.Size(width, width).At(Anchor.Center);
        }

        return icon;
    }

    /// <summary>
    /// Unlike CreateIcon it sets neither size nor place. Null means a failure that is already
    /// logged.
    /// </summary>
    public static GuildEmblemBehaviour? CreateEmblem(SceneObject parent)
    {
        _cachedGuildEmblemTemplate ??= ResourceLoader.Load<Template>("templates/guildemblem");
        if (_cachedGuildEmblemTemplate is not { } template)
        {
            Log.Warning("Cannot load guild emblem behaviour");
            Log.Error("Cannot instantiate guild emblem because template is null");
            return null;
        }

        var emblem = Create<GuildEmblemBehaviour>(template, parent);
        if (emblem == null)
            Log.Error("Cannot instantiate guild emblem spawned object is null");
        return emblem;
    }

    /// <summary>Answers the framework's loader: "sprites/shop/12" is the picture "shop 12", everything else a template.</summary>
    internal static object? Find(string path)
    {
        // Ordinal, so upper and lower case count. Templates are asked before event definitions,
        // and a path that neither knows gives null.
        if (!path.StartsWith(Sprites, StringComparison.Ordinal))
            return Screens.Templates.GetValueOrDefault(path) ?? (object?)EventDefinition.Find(path);
        var picture = path[Sprites.Length..].Replace('/', ' ');
        return PictureStore.Current.Has(picture) ? picture : null;
    }

    /// <summary>
    /// A template is a function that gives a scene object; the T is then looked up on it. Both
    /// callers treat null as a failure.
    /// </summary>
    private static T? Create<T>(Template template, SceneObject parent) where T : Component
    {
        var made = template();
        parent.Add(made);
        return made.Get<T>();
    }

    /// <summary>
    /// Binds a path to the shape of loader that the caches expect: with
    /// "templates/events/descriptions/{0}", id 7 asks for "templates/events/descriptions/7".
    /// </summary>
    private static Action<int, Action<T?>, Component> Loader<T>(string path) where T : class =>
        (id, onLoad, requester) => ResourceLoader.Load(string.Format(null, path, id), onLoad, requester);

    /// <summary>
    /// Calls onLoad before it returns and has no use for the requester. It reads the property and
    /// not the field, so a missing store is logged, and onLoad then gets null.
    /// </summary>
    private static void LoadResearchIcon(int id, Action<string?> onLoad, Component requester) =>
        onLoad(GraphicsDataBase is { } graphics ? GraphicsStore.GetByName("research " + id, graphics.Researches) : null);
}
