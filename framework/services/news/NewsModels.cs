using OrrisKit;

namespace OrrisKit
{
    /// <summary>The whole feed, as the configuration "Newses" brings it.</summary>
    public sealed class NewsesModel
    {
        public int LastId { get; set; }

        public double UpdateTs { get; set; }

        public List<NewsModel>? News { get; set; }
    }

    public sealed record NewsModel
    {
        public int Id { get; set; }

        public string? Title { get; set; }

        /// <summary>Colours stand without the leading "#".</summary>
        public string? TitleColorHash { get; set; }

        public string? BodyColorHash { get; set; }

        public bool HasAppearTime { get; set; }

        public double NewsAppearTime { get; set; }

        public bool HasTimeFrame { get; set; }

        public double NewsTimestamp { get; set; }

        public TimeFrameModel? Time { get; set; }

        /// <summary>Reading on opens a web page.</summary>
        public bool IsHtml { get; set; }

        public string? HtmlUrl { get; set; }

        public List<NewsComponentModel>? Components { get; set; }

        public Fellwright.NewsChecksumModel? Checksum { get; set; }
    }

    public sealed class TimeFrameModel
    {
        public double StartTs { get; set; }

        public double EndTs { get; set; }
    }

    public enum NewsComponentType
    {
        Unknown = 0,
        Paragraph = 1,
        Image = 2,

        /// <summary>Stands above the article, not in it.</summary>
        HeaderGraphic = 3,
        UrlText = 4,
        UrlImage = 5,
    }

    /// <summary>One part of an article. What its kind doesn't use is left out when it is written.</summary>
    public sealed class NewsComponentModel
    {
        /// <summary>The alignment code for top and left.</summary>
        public const int TopLeft = 257;

        public NewsComponentType ComponentType { get; set; }

        /// <summary>The text; of a picture with a link the address.</summary>
        public string? StringValue { get; set; }

        /// <summary>The address behind a text.</summary>
        public string? StringValue2 { get; set; }

        public ImageBundle? ImageBundle { get; set; }

        public int TextAlignment { get; set; } = TopLeft;

        /// <summary>0 to 8: the upper, middle and lower row, each left, centre and right.</summary>
        public int ImageAlignment { get; set; }

        public bool HasStringValue() => ComponentType is NewsComponentType.Paragraph or NewsComponentType.UrlText or NewsComponentType.UrlImage;

        public bool HasStringValue2() => ComponentType == NewsComponentType.UrlText;

        public bool HasImage() => ComponentType is NewsComponentType.Image or NewsComponentType.HeaderGraphic or NewsComponentType.UrlImage;

        public bool IsTypeSelected() => ComponentType != NewsComponentType.Unknown;

        public bool ShouldSerializeStringValue() => !IsPicture();

        public bool ShouldSerializeStringValue2() => !IsPicture();

        public bool ShouldSerializeImageBundle() => ComponentType is not (NewsComponentType.Paragraph or NewsComponentType.UrlText);

        private bool IsPicture() => ComponentType is NewsComponentType.Image or NewsComponentType.HeaderGraphic;
    }
}

namespace Fellwright
{
    public sealed class NewsChecksumModel
    {
        public int NewsId { get; set; }

        public string? Checksum { get; set; }
    }
}
