/*
 * Supplies the names and looks from which families are made up. An entry in origins keeps
 * forenames, surnames, language, ethnicity and portrait options together, so that what is drawn
 * from one entry matches. planFamily picks an origin and a surname from it, addFamily copies its
 * language and ethnicity to the learners, and forenamesOf selects the forenames by gender. The
 * table is built once, when the module loads.
 */
import type { Gender } from '../school.ts';

/** Where a family's names come from, with the skin tones and head wear that its portraits may have. */
export interface Origin {
  /**
   * The known families are looked up by this key, so west-african and indian must keep theirs. It
   * has to be unique, which ethnicity is not: punjabi and indian have the same one.
   */
  id: string;
  /** Spoken at home. */
  language: string;
  /**
   * Children get the ethnicity of their family plan's origin, even if the second parent comes from
   * another.
   */
  ethnicity: string;
  female: string[];
  male: string[];
  /**
   * One spelling serves both genders. planFamily may join two surnames with a hyphen, the second
   * of them perhaps from another origin.
   */
  surnames: string[];
  /**
   * Colours as six hex digits without a leading hash sign.
   */
  skins: string[];
  /**
   * Independent of maleHeads: punjabi lists only male heads, pakistani only female ones and
   * english neither, so code that reads them must cope with undefined. A value may be repeated. In
   * horn-and-levant hijab fills three of five places, so an even pick would land on it three times
   * in five; removing the repeats would change those odds.
   */
  femaleHeads?: string[];
  maleHeads?: string[];
}

/**
 * The tones must stand above origins, which reads them as soon as the module loads. This one is
 * exported; the other four are used only in the table.
 */
export const PALE = 'ffdbb4';
const light = 'edb98a';
const tan = 'd08b5b';
const brown = 'ae5d29';
const deep = '694d3d';

/**
 * Splits at single spaces; a double space would add an empty name. An underscore holds a name of
 * two parts together, so Mei_Lin becomes Mei Lin. Given a string, replace changes only the first
 * underscore, so a name can have two parts at most.
 */
function words(text: string): string[] {
  return text.split(' ').map((word) => word.replace('_', ' '));
}

/**
 * planFamily draws from the whole table, once for the family and sometimes again for the second
 * parent. A new entry therefore joins both draws without further code. It needs an id of its own
 * and all the lists except the two for heads.
 */
export const origins: Origin[] = [
  {
    id: 'english',
    language: 'English',
    ethnicity: 'White British',
    female: words('Ellie Grace Ruby Poppy Isla Chloe Daisy Holly Emma Lucy Martha Florence'),
    male: words('Jack Harry Oliver Thomas Alfie George Charlie Ben Sam Joe Henry Toby'),
    surnames: words(
      'Bennett Cartwright Dawson Ellison Fletcher Hargreaves Parsons Thornton Whitfield Barlow Kemp Wells',
    ),
    skins: [PALE, light],
  },
  {
    id: 'celtic',
    language: 'English',
    ethnicity: 'White British',
    female: words('Niamh Aoife Erin Orla Megan Cerys Eilidh Caitlin Seren Maeve'),
    male: words('Callum Finn Rory Owen Rhys Declan Ewan Conor Dylan Lewis'),
    surnames: words("O'Connor Byrne MacLeod Kavanagh Pryce Llewellyn Gallagher Fraser Doyle Buchanan"),
    skins: [PALE],
  },
  {
    id: 'west-african',
    language: 'English',
    ethnicity: 'Black African',
    female: words('Abena Adaeze Folake Efua Chiamaka Temi Akosua Ifeoma Yaa Damilola'),
    male: words('Kwame Tobi Chidi Emeka Kojo Femi Yaw Obinna Kwesi Dayo'),
    surnames: words('Mensah Okoro Adeyemi Boateng Eze Okafor Asante Balogun Owusu Nwosu'),
    skins: [brown, deep],
    femaleHeads: ['bantuKnots', 'bun2', 'cornrows', 'cornrows2', 'afro', 'dreads1', 'buns'],
    maleHeads: ['short1', 'short2', 'flatTop', 'twists', 'twists2', 'afro', 'shaved2'],
  },
  {
    id: 'caribbean',
    language: 'English',
    ethnicity: 'Black Caribbean',
    female: words('Naomi Keisha Shanice Tia Renée Jada Simone Alisha Monique Tamara'),
    male: words('Marcus Jerome Tyrell Nathan Andre Leon Malachi Curtis Reuben Jordan'),
    surnames: words('Campbell Grant Bailey Francis Beckford Clarke Pinnock Gordon Blake Reid'),
    skins: [brown, deep, tan],
    femaleHeads: ['afro', 'cornrows', 'cornrows2', 'longAfro', 'bun2', 'dreads2', 'longCurly'],
    maleHeads: ['short1', 'short2', 'flatTop', 'twists', 'twists2', 'dreads2', 'shaved2'],
  },
  {
    id: 'punjabi',
    language: 'Punjabi',
    ethnicity: 'Indian',
    female: words('Simran Jasleen Harpreet Kiran Manpreet Amrit Navdeep Jasmin Gurleen Avneet'),
    male: words('Arjan Gurdeep Harjit Jaspal Karan Manvir Jeevan Sukhdev Baljit Taran'),
    surnames: words('Gill Dhillon Sandhu Grewal Sidhu Bains Atwal Sohal Dosanjh Johal'),
    skins: [tan, light],
    maleHeads: ['turban', 'short3', 'short5', 'turban', 'pomp'],
  },
  {
    id: 'pakistani',
    language: 'Urdu',
    ethnicity: 'Pakistani',
    female: words('Aisha Zainab Maryam Hafsa Iqra Sana Amina Khadija Fatima Nadia'),
    male: words('Hamza Bilal Yusuf Imran Zain Ibrahim Haris Adnan Tariq Usman'),
    surnames: words('Hussain Ahmed Malik Chaudhry Rahman Miah Qureshi Iqbal Mirza Siddiqui'),
    skins: [tan, light],
    femaleHeads: ['hijab', 'long', 'hijab', 'mediumStraight', 'medium3'],
  },
  {
    id: 'indian',
    language: 'Gujarati',
    ethnicity: 'Indian',
    female: words('Priya Anaya Diya Meera Kavya Isha Tara Nisha Riya Lakshmi'),
    male: words('Rohan Dev Arjun Nikhil Vikram Krish Anand Sanjay Aarav Kunal'),
    surnames: words('Patel Shah Sharma Iyer Desai Mehta Kapoor Reddy Joshi Menon'),
    skins: [tan, brown],
    femaleHeads: ['long', 'medium3', 'mediumStraight', 'longBangs', 'bun'],
  },
  {
    id: 'polish',
    language: 'Polish',
    ethnicity: 'White Other',
    female: words('Zofia Maja Oliwia Hanna Lena Julia Alicja Amelia Pola Gabriela'),
    male: words('Jakub Kacper Filip Szymon Antoni Mikołaj Bartosz Wiktor Igor Leon'),
    surnames: words('Nowak Wójcik Mazur Kaczmarek Krawczyk Szymczak Król Wrona Pająk Sikora'),
    skins: [PALE],
  },
  {
    id: 'black-sea',
    language: 'Romanian',
    ethnicity: 'White Other',
    female: words('Ioana Andreea Daria Olena Ilinca Kateryna Bianca Teodora Mariya Raluca'),
    male: words('Andrei Matei Ștefan Taras Vlad Danylo Luca Ivan Radu Maksym'),
    surnames: words('Popescu Ionescu Shevchenko Kovalenko Dumitru Munteanu Bondarenko Rusu Petrov Stan'),
    skins: [PALE, light],
  },
  {
    id: 'east-asian',
    language: 'Cantonese',
    ethnicity: 'Chinese',
    female: words('Mei_Lin Jia_Yi Linh Xin_Yi Hana Thuy Wen Lan Yuna Siu_Ying'),
    male: words('Wei Jun Minh Hao Ken Duc Kai_Lok Long Tuan Ming'),
    surnames: words('Chen Wong Nguyen Zhang Lau Tran Li Tanaka Pham Cheung'),
    skins: [light, PALE],
    femaleHeads: ['bangs2', 'longBangs', 'mediumStraight', 'medium1', 'long', 'buns'],
    maleHeads: ['short3', 'short5', 'pomp', 'shaved3'],
  },
  {
    id: 'horn-and-levant',
    language: 'Arabic',
    ethnicity: 'Arab',
    female: words('Hodan Layla Salma Noor Ifrah Rania Yasmin Sahra Dina Ayaan'),
    male: words('Omar Abdi Khalid Zaid Liban Karim Sami Mahad Elias Nabil'),
    surnames: words('Warsame Farah Hassan Haddad Mansour Abdullahi Khoury Ismail Nasser Jama'),
    skins: [brown, tan],
    femaleHeads: ['hijab', 'hijab', 'longCurly', 'medium2', 'hijab'],
  },
  {
    id: 'iberian',
    language: 'Portuguese',
    ethnicity: 'White Other',
    female: words('Beatriz Sofia Lucía Inês Valentina Camila Marta Leonor Elena Paula'),
    male: words('Mateus Diego Tiago Rafael Hugo Bruno Javier Miguel Pablo Duarte'),
    surnames: words('Ferreira Carvalho Moreno Navarro Silva Rocha Castillo Teixeira Vega Pinto'),
    skins: [light, tan],
  },
  {
    id: 'anatolian',
    language: 'Turkish',
    ethnicity: 'Any other background',
    female: words('Elif Zeynep Shirin Defne Azra Roya Leyla Selin Parisa Ebru'),
    male: words('Emre Kerem Darius Baran Deniz Arman Cem Navid Ozan Kian'),
    surnames: words('Yılmaz Demir Kaya Aydın Rezaei Karimi Çelik Şahin Ahmadi Polat'),
    skins: [light],
  },
];

/**
 * Any gender other than Female gets the male list. The list itself is returned, not a copy, so a
 * caller that sorted or shortened it would change the table for everybody.
 */
export function forenamesOf(origin: Origin, gender: Gender): string[] {
  return gender === 'Female' ? origin.female : origin.male;
}
