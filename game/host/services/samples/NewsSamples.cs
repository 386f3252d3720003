/*
 * Builds three sample screens, a feed of cards, a carousel and a single article, and fills them
 * with news made up here. Each sample assembles its view from the shared builders for cards, heads
 * and blocks of text or pictures, then gives Screen a callback that takes the list of news. Screen
 * sets the view into the whole window beside an Opening, which creates the news system when it
 * starts and passes its list to that callback. When LiveSample names a server, the list comes from
 * the news system's own dependencies and the made-up articles stay unused.
 */
using OrrisKit.Behaviours;
using SkiaSharp;

namespace Tarvello;

/// <summary>The news as this game would show them, with articles made up here.</summary>
internal static class NewsSamples
{
    /// <summary>One article's picture never comes.</summary>
    private const string NoPicture = "download image", NoTexture = "_loaded texture is null";

    /// <summary>
    /// In seconds, since it is added to a server timestamp: 3 * 86400 = 259200.
    /// </summary>
    private const double InThreeDays = 3 * 86400;

    /// <summary>
    /// The width of the page in feed and carousel. HeightOfCard sets it again whenever it changes a
    /// card's height, so it must stay the width that Feed gives its cards.
    /// </summary>
    private const float Wide = 680;
    /// <summary>
    /// The blocks of an article are 72 narrower, 648, which leaves the 36 of padding that the body
    /// has at either side.
    /// </summary>
    private const float WidthOfArticle = 720;
    /// <summary>
    /// Shared by the card's ground, the mask over its picture and the mask of the feed, so that no
    /// picture sticks out of a rounded corner.
    /// </summary>
    private const float Round = 26;
    private const float Melting = 130;

    private static readonly TextStyle Writing = Look.Body with { SmallestSize = 0, Place = TextPlace.Top };
    private static readonly PanelStyle Ground = Look.Card with { Corners = Round, Shadow = new SKColor(0, 0, 0, 0x60), ShadowBlur = 12, ShadowDrop = 5 };

    /// <summary>
    /// The reports are named because the third article has a picture address that leads nowhere.
    /// The article sample shows one article only, the first, and names none.
    /// </summary>
    [Sample("news feed", Reports = new[] { NoPicture, NoTexture })]
    public static SceneObject Feed()
    {
        // The column grows with its cards. The pivot lies on its upper edge, so it grows downwards
        // and the first card stays where it is.
        var list = new SceneObject("Cards", new Column { Spacing = 20, FitsContent = true, Padding = new Padding(0, 0, 0, 40) }).FillTop(100).PivotAt(0.5f, 1);
        // A factory, since every article needs a card of its own. The height of 466 is the one
        // that HeightOfCard keeps while the button is shown.
        var feed = new NewsFeedBehaviour(static () => Card(290, 30, 400).Size(Wide, 466), list);
        var view = new SceneObject("List", feed, new Mask { Corners = Corners.Top(Round) }, new ScrollView { Content = list }, new HitArea()) { list };
        return Screen(news => feed.SetupNewses(news), new NewsPlace(view, Wide, "News"));
    }

    [Sample("news carousel", After = 2, Reports = new[] { NoPicture, NoTexture })]
    public static SceneObject Carousel()
    {
        // The cards end at 900 and the row of dots begins at 926, so a gap of 26 stays between
        // them.
        var cards = new SceneObject("Cards").FillTop(900);
        var dots = new SceneObject("Dots", new Row { Align = Align.Center, CrossAlign = Align.Center, Spacing = 16 }).FillTop(30, 926);
        // The ScrollNewsBehaviour does a second job here: HeightOfCard leaves a card that has one
        // alone, so the card goes on filling its place. The words get 680 - 48 = 632, a margin of
        // 24 at either side.
        var carousel = new NewsScrollBehaviour(static () => Card(694, 44, Wide - 48, new ScrollNewsBehaviour(), new CanvasGroup()).Fill(), Dot, cards, dots);
        return Screen(carousel.Setup, new NewsPlace(new SceneObject("Carousel", carousel) { cards, dots }, Wide, "News"));
    }

    [Sample("news article")]
    public static SceneObject Article()
    {
        const float picture = 430;
        // Starts 68 below the picture, at 498. The date stands from 434 to 458, so the text keeps
        // clear of it by 40.
        var body = new SceneObject("Body", new Column { Spacing = 18, Padding = new Padding(36, 0), FitsContent = true }).FillTop(100, picture + 68).PivotAt(0.5f, 1);
        var ground = new Panel(new PanelStyle { Fill = Look.Window.Fill, FillBottom = Look.Window.FillBottom, Shadow = new SKColor(0, 0, 0, 0x90), ShadowBlur = 26 });
        var head = Head(WidthOfArticle, picture, 42, 36, 0, ground, out var parts);
        // Maps each kind of block to the factory that makes it. A new kind in the articles needs
        // an entry here; the header graphic has none, as the head has its own loader for a
        // picture.
        var view = new NewsBehaviour(body, head,
        [
            new(NewsComponentType.Paragraph, static () => Words<ParagraphNewsComponentBehaviour>(static text => new(text), SKColors.White)), new(NewsComponentType.Image, Image),
            new(NewsComponentType.UrlText, TextLink), new(NewsComponentType.UrlImage, ImageLink),
        ]);
        // Shows the first article, so the list must hold at least one. Without a title NewsPlace
        // gives the page the whole height.
        return Screen(news => view.Setup(news[0]),
            new NewsPlace(new SceneObject("Article", ground, view) { new SceneObject("Head", head) { parts }.Fill(), body }, WidthOfArticle));
    }

    private static SceneObject Screen(Action<List<News>> show, NewsPlace place)
    {
        // Empty until the last callback below replaces it. Opening gets a function that reads this
        // variable, not the model itself, or it would hold on to the empty one.
        var articles = new NewsesModel();
        return WholeWindow.Show(new SceneObject("News", new HitArea(), new Opening(() => articles, show)) { place.Create() }, () => articles = Articles());
    }

    /// <param name="picture">Its height.</param>
    /// <param name="type">Of the title.</param>
    private static SceneObject Card(float picture, float type, float widthOfWords, params ReadOnlySpan<Component> others)
    {
        // The size of the title tells the two cards apart: 44 in the carousel gives words of 24,
        // 30 in the feed gives 20.
        var words = new Label("", Writing with { Size = type > 40 ? 24 : 20, MaxLines = 3 });
        var more = Look.PillButton("More", "READ MORE", Look.Green, static () => { }, Look.ButtonText with { Size = 20 });
        var badge = new SceneObject("New", new Panel(Look.RedBadge)) { Look.Text("New", Look.BadgeText with { Size = 17 }).Fill() };
        var ground = new Panel(Ground);
        // The head's component sits on the card itself, while its pictures and labels come
        // separately as parts and are added as a child.
        var head = Head(Wide, picture, type, 24, Round, ground, out var parts);
        var card = new SceneObject("Card", ground, new MiniNewsBehaviour(words, more) { _badgeNew = badge, _bodyBg = ground }, head, new HeightOfCard(more))
        {
            // In the feed the words end at 24 + 400 = 424 and the button begins at 680 - 22 - 186
            // = 472, so the two can stand side by side.
            parts,
            new SceneObject("Text", words).Size(widthOfWords, 104).At(Anchor.TopLeft, 24, -picture - 34),
            more.Size(186, 60).At(Anchor.BottomRight, -22, 22),
            badge.Size(62, 30).At(Anchor.TopRight, -14, -14),
        };
        foreach (var other in others)
            card.Add(other);
        return card;
    }

    /// <summary>A picture that fills its frame and melts into the ground; on the seam stands the title.</summary>
    private static BaseNewsBehaviour Head(float width, float height, float type, float margin, float corners, Panel ground, out SceneObject parts)
    {
        var title = new Label("", Look.Heading with { Size = type, Outline = 3, OutlineColor = Look.Ink, Shadow = 3 });
        var date = new Label("", Look.Small with { Color = SKColor.Parse("#DCD0FF") });
        var left = new Label("", Look.Small with { Color = Look.Gold });
        var picture = new Picture { CatchesPointer = false };
        var shown = new SceneObject("Shown", picture);
        // The size can be set only once the image is there. The larger of both measures covers the
        // frame without distortion: an image of 720 by 700 in a frame of 680 by 290 becomes 680 by
        // about 661, and the mask cuts what rises above.
        var loader = new ImageAssetLoaderBehaviour(picture);
        // The land lies below, so the sky is cut. Its last row of pixels would be seen below what it melts into.
        loader.OnLoaded += image => shown.Size(Math.Max(width, height * image.Width / image.Height), Math.Max(height, width * image.Height / image.Width)).At(Anchor.Bottom, 0, 2);
        var countdown = new StartFinishTimerBehaviour { _finishTimer = left };
        // The title's place follows from its size, so that it crosses the lower edge of the
        // picture: with a height of 290 and a size of 30 it reaches from 248 to 293.
        parts = new SceneObject("Head")
        {
            new SceneObject("Picture", loader, new Mask { Corners = Corners.Top(corners) })
            {
                // Who waits for a picture that never comes falls asleep.
                new SceneObject("Sun", new StandingPicture { Id = "things/quiet/sun", CatchesPointer = false }).Size(136, 140).At(Anchor.Center, 0, 48),
                shown,
                new SceneObject("Melting", new Drawing((painter, bounds) =>
                    painter.Panel(bounds, new PanelStyle { Fill = ground.Style.Fill.WithAlpha(0), FillBottom = ground.Style.Fill })) { CatchesPointer = false })
                    .FillBottom(Melting, -1),
            }.FillTop(height),
            new SceneObject("Title", title).FillTop(type * 1.5f, height - 12 - type, margin, margin),
            new SceneObject("Date", date).FillTop(24, height + 4, margin, margin),
            new SceneObject("Countdown", countdown, left).FillTop(24, height + 4, margin, margin),
        }.Fill();
        // This component is not yet on any object; the caller has to place it along with the
        // parts.
        return new BaseNewsBehaviour(title, loader) { _publishDate = date, _timerBehaviour = countdown };
    }

    /// <summary>
    /// The label and the component that writes into it share one object. The height of 30 is only a
    /// start, as the label fits its height to the text.
    /// </summary>
    private static SceneObject Words<T>(Func<Label, T> create, SKColor color) where T : Component
    {
        var text = new Label("", Writing with { Size = 22, Color = color }) { FitsHeight = true };
        return new SceneObject("Words", create(text), text).Size(WidthOfArticle - 72, 30);
    }

    private static SceneObject TextLink()
    {
        // Words creates the component inside, so it has to be fetched from the object again before
        // the button can call it.
        var link = Words<UrlTextNewsComponentBehaviour>(static text => new(text), Look.Gold);
        link.Add(new HitArea());
        link.Add(new Button(link.Get<UrlTextNewsComponentBehaviour>()!.OnClickGoButton));
        return link;
    }

    private static SceneObject Image()
    {
        var frame = Frame(out var loader);
        // The block starts at 120, the height of the frame while loading. The largest size is
        // twice as wide as high, like the pictures that Flowers makes.
        return new SceneObject("Image", new ImageNewsComponentBehaviour(loader, frame) { _maxImageSize = new(520, 260), _imageSizeDuringLoading = new(120, 120) })
        {
            frame,
        }.Size(WidthOfArticle - 72, 120);
    }

    private static SceneObject ImageLink()
    {
        var frame = Frame(out var loader);
        // The component needs this object in its constructor and the button needs the component's
        // method, so the Button is added only after both exist. The plate and the arrow don't
        // catch the pointer, which leaves the click to the hit area.
        var button = new SceneObject("Button", new HitArea())
        {
            new SceneObject("Away", new Panel(Look.Purple.Normal with { Corners = 14 }) { CatchesPointer = false }, new Drawing(DrawArrow) { CatchesPointer = false })
                .Size(48, 48).At(Anchor.BottomRight, -10, 10),
        };
        var link = new UrlImageNewsComponentBehaviour(loader, frame, button) { _maxImageSize = new(360, 180), _imageSizeDuringLoading = new(120, 120) };
        button.Add(new Button(link.OnClickGoButton));
        frame.Add(button.At(Anchor.Center));
        return new SceneObject("Image Link", link) { frame }.Size(WidthOfArticle - 72, 120);
    }

    private static SceneObject Frame(out ImageAssetLoaderBehaviour loader)
    {
        var picture = new Picture { CatchesPointer = false };
        loader = new ImageAssetLoaderBehaviour(picture);
        // The picture fills the frame, so whoever resizes the frame resizes the picture and its
        // rounded corners with it.
        return new SceneObject("Frame", loader, new Mask { Corners = 20 }) { new SceneObject("Picture", picture).Fill() };
    }

    /// <summary>Out of the game.</summary>
    private static void DrawArrow(Painter painter, SKRect bounds)
    {
        // Around a middle of (24, 24) the shaft runs from (16, 30) up to (32, 14), and both arms
        // of the head, 11 long, start at that upper end.
        var (left, right, top, bottom) = (bounds.MidX - 8, bounds.MidX + 8, bounds.MidY - 10, bounds.MidY + 6);
        painter.Line(left, bottom, right, top, SKColors.White, 4);
        painter.Line(right - 11, top, right, top, SKColors.White, 4);
        painter.Line(right, top, right, top + 11, SKColors.White, 4);
    }

    private static SceneObject Dot()
    {
        // The same group is on the object and in the indicator, so a change that the indicator
        // makes to it shows on the dot. Corners of 7 make a circle of the 14 by 14 panel.
        var group = new CanvasGroup { Alpha = 0.5f };
        return new SceneObject("Dot", new Panel(SKColors.White, 7), group, new NewsScrollPaginationIndicatorBehaviour(group)).Size(14, 14);
    }

    private static NewsesModel Articles()
    {
        // One reading serves both ends of the time frame: it began 60 seconds ago, so it is
        // already running, and has three days left.
        var now = Timer.ServerTimestamp();
        return new NewsesModel
        {
            News =
            [
                Article(1, "The meadow is in bloom", "5238A4", Meadow,
                    "Every flower of the second eon can be found again. Bring them home before the rain comes, for they bow to it.",
                    "Whoever finds all twelve keeps their scent for a week."),
                Article(2, "A night of falling stars", "3E2B81", Night, "Look up.") with
                {
                    HasTimeFrame = true, Time = new TimeFrameModel { StartTs = now - 60, EndTs = now + InThreeDays },
                },
                Article(3, "A picture that never came", "4A318F", null, "Its place stays empty, and the rest can be read all the same."),
            ],
        };
    }

    /// <summary>
    /// Every article ends with the same picture, text link and picture link; only the header and
    /// the paragraphs between differ. The pictures are made and encoded during this call.
    /// </summary>
    private static NewsModel Article(int id, string title, string color, Func<ImageBundle>? picture, params string[] paragraphs) => new()
    {
        Id = id, Title = title, BodyColorHash = color, NewsTimestamp = Timer.ServerTimestamp(),
        Components =
        [
            new()
            {
                // Without a picture the bundle claims an address that can't be loaded, which shows
                // how a head looks while its place stays empty.
                ComponentType = NewsComponentType.HeaderGraphic,
                ImageBundle = picture == null ? new ImageBundle { HasImageUrl = true, ImageUrl = "nowhere" } : picture(),
            },
            .. paragraphs.Select(static text => new NewsComponentModel { ComponentType = NewsComponentType.Paragraph, StringValue = text }),
            new() { ComponentType = NewsComponentType.Image, ImageBundle = Flowers(320), ImageAlignment = (int)Anchor.Center },
            new()
            {
                ComponentType = NewsComponentType.UrlText, StringValue = "<u>Where the flowers grow</u>", TextAlignment = 258,
                StringValue2 = "https://tarvello.example/meadow",
            },
            new()
            {
                ComponentType = NewsComponentType.UrlImage, StringValue = "https://tarvello.example/map", ImageBundle = Flowers(-500),
                ImageAlignment = (int)Anchor.Right,
            },
        ],
    };

    private static ImageBundle Meadow() => Photograph(AgeType.Kreda, new(720, 700), new(-70, 352), 1);

    private static ImageBundle Night() => Photograph(AgeType.Ordowik, new(1080, 600), new(60, 200), 1.5f);

    /// <summary>
    /// The x chooses the part of the land. The two in use, 320 and -500, lie 820 apart, so the
    /// picture and the picture link show different places.
    /// </summary>
    private static ImageBundle Flowers(float x) => Photograph(AgeType.Kreda, new(640, 320), new(x, 500), 1);

    /// <summary>A part of a world in which its hero is elsewhere.</summary>
    private static ImageBundle Photograph(AgeType eon, SKSizeI size, SKPoint middle, float scale)
    {
        // The image is disposed on return, so it must be encoded into the bundle before that. The
        // name holds the eon and the middle, but neither size nor scale: two pictures that differ
        // only in those would share a name.
        var hero = EonHero.Of(eon, WorldLife.Full);
        using var image = WorldStill.Photograph(eon, WorldLife.Full, size, middle, scale, hero);
        var bundle = new ImageBundle { Name = $"{eon} {middle}" };
        bundle.Encode(image, ImageBundleType.PNG);
        return bundle;
    }

    /// <summary>Without more to read a card ends sooner; one that comes by turns keeps its place.</summary>
    private sealed class HeightOfCard(SceneObject more) : Component
    {
        protected override void OnUpdate()
        {
            // Asked on every update, because the button can be hidden or shown after the card was
            // built. The size is set only when the height differs.
            var height = more.IsActiveSelf ? 466 : 370;
            if (Get<ScrollNewsBehaviour>() == null && Box.Height != height)
                SceneObject.Size(Wide, height);
        }
    }

    /// <summary>Opens once the application is there.</summary>
    private sealed class Opening(Func<NewsesModel> articles, Action<List<News>> show) : Component, INewsSystemConfiguration
    {
        public double NewsValidityInSeconds => 0;

        public int ShortcutLength => 90;

        /// <summary>
        /// Each read photographs and encodes the picture anew.
        /// </summary>
        public ImageBundle DefaultHeaderBundle => Night();

        public void OpenNews(int id)
        {
        }

        public void OnHtmlReturnedData(string returnedData)
        {
        }

        public IReadOnlyDictionary<string, string>? GetHtmlParameters() => null;

        protected override void OnStart()
        {
            // Must come before the system is made: what an earlier run marked as seen would
            // otherwise change how the sample looks.
            GameplaySettings.DeleteKey(NewsStorage.NEWS_SEEN_IDS);
            var system = new NewsSystem(this);
            if (LiveSample.Server != null)
            {
                // The list is asked for only in the callback, once the dependencies have been
                // checked; until then the view stays without news.
                system.CheckDependencies(() => show(system.GetNewsList()));
                return;
            }

            // The articles go in before the list is asked for, as the list comes from what the
            // system holds. They are read only now, after Screen's callback had its chance to make
            // them.
            system.OnDataRefreshed(articles());
            show(system.GetNewsList());
        }
    }
}
